import { computed, reactive } from 'vue'
import { newId } from '@/core/ids'
import { thenReload, useLoad } from '@/core/load'
import { onNews } from '@/core/shown'
import { useGoodsStore } from '@/store/goods'
import { inOrder } from '@/store/goods/sku'
import type { AttributeValue, ClassAttribute } from '@/store/goods/types'

interface ClassIds {
  productClassificationId?: string
  goodsClassificationId?: string
}

/**
 * The attributes of a main class, each with its values. Those of a stored class are changed at the service at once; a new
 * class keeps them until it is saved.
 */
export function useClassAttributes({ productClassificationId = '', goodsClassificationId = '' }: ClassIds) {
  const goods = useGoodsStore()
  const isStored = !!(productClassificationId || goodsClassificationId)

  async function ask() {
    const ids = { productClassificationId, ...(goodsClassificationId && { goodsClassificationId }) }
    return reactive(inOrder(await goods.queryAttributeListByClazz(ids)))
  }
  const loading = useLoad(ask, { later: !productClassificationId })
  if (productClassificationId) onNews(loading.reload)
  else loading.value = reactive([])
  const attributes = computed<ClassAttribute[]>(() => loading.value ?? [])

  /** A class is saved with its attributes: those that have not come, or what others have added since, would be lost. */
  const complete = async () => void (isStored && (loading.value = await ask()))

  /** After a refusal too the list shows what the service has. */
  const change = async (save: () => Promise<unknown>, draft: () => unknown) =>
    isStored ? thenReload(loading, save) : draft()

  /** Behind the others, until the list is loaded again. */
  async function addAttribute(attributeName: string, restrictiveStock: boolean) {
    const body = {
      attributeName,
      restrictiveStock,
      ...(productClassificationId && { productClassificationId }),
      ...(goodsClassificationId && { goodsClassificationId }),
    }
    const append = (added: Omit<ClassAttribute, 'values'>) => void attributes.value.push({ ...added, values: [] })
    if (!isStored) return append({ id: newId(), ...body })
    await goods.addClassAttribute(body).then(append, failure => thenReload(loading, () => Promise.reject(failure)))
  }

  return {
    isStored,
    attributes,
    loading,
    complete,
    /** A new class must not have two attributes of one name; the service looks after the others. */
    isTaken: (name: string, by?: ClassAttribute) =>
      !isStored && attributes.value.some(one => one !== by && one.attributeName === name),
    addAttribute,
    changeAttribute: (attribute: ClassAttribute, attributeName: string, restrictiveStock: boolean) =>
      change(
        () =>
          goods.updateClazzAttribute({
            id: attribute.id,
            productClassificationId: attribute.classId ?? productClassificationId,
            attributeName,
            restrictiveStock,
          }),
        () => Object.assign(attribute, { attributeName, restrictiveStock }),
      ),
    removeAttribute: (attribute: ClassAttribute) =>
      change(
        () => goods.deleteClassAttribute(attribute.id),
        () => attributes.value.splice(attributes.value.indexOf(attribute), 1),
      ),
    addValue: ({ id: attributeId, values }: ClassAttribute, attrValue: string) =>
      change(
        () => goods.addClassAttributeValue({ attributeId, attrValue }),
        () => values.push({ id: newId(), attributeValue: attrValue }),
      ),
    changeValue: (value: AttributeValue, attrValue: string) =>
      change(
        () => goods.updateClazzAttributeValue({ id: value.id, attrValue }),
        () => (value.attributeValue = attrValue),
      ),
    removeValue: ({ values }: ClassAttribute, value: AttributeValue) =>
      change(
        () => goods.deleteClassAttributeValue(value.id),
        () => values.splice(values.indexOf(value), 1),
      ),
  }
}
