/*
 * Holds a goods while it is edited. Fields, pictures and the class names to show live here; the
 * chosen classes, attributes and skus live in the goods store, where other screens can change
 * them. A stored goods is taken into both, and both are joined again for saving or for comparing
 * with what others have stored meanwhile. The store's share is emptied at the start and at the end
 * of the scope, so one editor at a time can use it.
 */
import { computed, onScopeDispose, reactive, ref } from 'vue'
import { useErrand } from '@/core/errand'
import { tilesOf, type PictureTile } from '@/core/tiles'
import { useGoodsStore } from '@/store/goods'
import {
  BASE_NAMES,
  emptyForm,
  formOf,
  mainClass,
  partsOf,
  saveBody,
  saveRefusal,
  specsOf,
  standingSpecs,
  type GoodsForm,
  type GoodsParts,
} from '@/store/goods/editor'
import type { AttrChoice, GoodsClassInfo, GoodsDetail, GoodsLabel, SkuDraft } from '@/store/goods/types'
import { toast } from '@/store/toast'

export type GoodsEditor = ReturnType<typeof useGoodsEditor>

/** What was chosen for a goods on screens of their own. */
interface Chosen {
  showClazz?: string
  chooseClazz?: GoodsClassInfo[]
  chooseAttr?: AttrChoice[]
  skus?: SkuDraft[]
}

const namesOf = (classes: GoodsClassInfo[]) => classes.map(({ classificationName }) => classificationName)

/** A goods under edit, for `<GoodsFields :editor>`. The screen must be kept alive while others choose for it. */
export function useGoodsEditor() {
  const goods = useGoodsStore()
  const { visit } = useErrand()

  const form = reactive(emptyForm())
  const pictures = ref<PictureTile[]>([])
  const showClazz = ref('')
  const baseName = computed(() => BASE_NAMES[form.label])
  // A function, so that store and pictures are read afresh at each call.
  const chosen = () => ({
    classes: goods.chooseClazz,
    skus: goods.skus,
    pictures: pictures.value.map(({ id }) => id),
  })

  function choose({ showClazz: names = '', chooseClazz = [], chooseAttr = [], skus = [] }: Chosen = {}) {
    showClazz.value = names
    goods.setChooseClazz(chooseClazz)
    goods.setChooseAttr(chooseAttr)
    goods.setSkus(skus)
  }
  choose()
  // Called without arguments at the end, so the defaults empty the store for whoever edits next.
  onScopeDispose(choose)

  function take(detail: GoodsDetail) {
    // Copied into the same reactive object, since fields bound to it would not notice a new one.
    Object.assign(form, formOf(detail))
    pictures.value = tilesOf(detail.imgs)
    const { clazz: chooseClazz = [] } = detail
    choose({ showClazz: namesOf(chooseClazz).join(','), chooseClazz, ...specsOf(detail) })
  }

  const parts = () => partsOf(form, chosen(), goods.chooseAttr)

  /** Shows the parts that are to stand, as others have changed the goods since it was `shown`. */
  function adopt(standing: GoodsParts, shown: Partial<GoodsParts>, stored: GoodsDetail, baseReadonly: boolean) {
    // Taken before the writes below, because they change what parts() returns.
    const own = parts()
    const { chooseAttr, skus } = standingSpecs(standing, shown, goods, stored, baseReadonly)
    goods.setChooseAttr(chooseAttr)
    goods.setSkus(skus)
    // Only the form's own keys are copied: the standing parts also carry pictures and classes,
    // which are kept outside the form.
    for (const field of Object.keys(form)) Object.assign(form, { [field]: standing[field as keyof GoodsForm] })
    if (standing.pictures !== own.pictures) pictures.value = tilesOf(stored.imgs)
    if (standing.classes === own.classes) return
    goods.setChooseClazz(stored.clazz)
    showClazz.value = namesOf(stored.clazz).join('、')
  }

  /** Each type keeps what was chosen for it. */
  const left: Partial<Record<GoodsLabel, Chosen>> = {}
  function onChangeType(label: GoodsLabel) {
    const { chooseClazz, chooseAttr, skus } = goods
    // The label is the type being entered, so what is chosen now belongs to the other one.
    // Entering 'service' files it under 'goods' and brings back what 'service' had; the first time
    // that is undefined, and the defaults empty everything.
    left[label === 'goods' ? 'service' : 'goods'] = { showClazz: showClazz.value, chooseClazz, chooseAttr, skus }
    choose(left[label])
  }

  async function goChooseClazz() {
    const before = goods.chooseClazz
    await visit({ path: '/chooseClazz', query: { type: form.label } })
    // The same array means that nothing was chosen. A new array goes on even if it holds the same
    // classes.
    if (goods.chooseClazz === before) return
    showClazz.value = namesOf(goods.chooseClazz).join('、')
    // Another main class has other attributes.
    if (mainClass(goods.chooseClazz)?.id === mainClass(before)?.id) return
    goods.setChooseAttr([])
    goods.setSkus([])
  }

  function goChooseAttr(baseReadonly?: boolean) {
    const clazzId = mainClass(goods.chooseClazz)?.productClassificationId
    if (!clazzId) return toast.fail(`请选择${baseName.value}主分类`)
    // Tiles without an id are left out, so one with id 'a' and one without give [{"id":"a"}].
    const img = JSON.stringify(pictures.value.flatMap(({ id }) => (id ? { id } : [])))
    const query = {
      clazzId,
      type: form.label,
      img,
      ...(baseReadonly !== undefined && { baseReadonly: `${baseReadonly}` }),
    }
    return visit({ path: '/chooseAttr', query })
  }

  /** What is to be saved, unless the user is told what is missing. */
  function body(isShelves?: boolean) {
    const refusal = saveRefusal(chosen(), baseName.value)
    // Undefined after a refusal, so a caller has to check before it saves.
    return refusal ? void toast.fail(refusal) : saveBody(form, chosen(), goods.chooseAttr, isShelves)
  }

  return { form, pictures, showClazz, baseName, take, parts, adopt, onChangeType, goChooseClazz, goChooseAttr, body }
}
