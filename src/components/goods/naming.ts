import { computed, ref } from 'vue'
import { confirm } from '@/core/confirm'
import { useOverlay } from '@/core/overlay'
import { until } from '@/core/router/desks'
import type { AttributeValue, ClassAttribute } from '@/store/goods/types'
import { toast } from '@/store/toast'
import type { useClassAttributes } from './classAttributes'

/** An attribute or one of its values, there already or new. */
interface Named {
  title: string
  isValue?: boolean
  attribute?: ClassAttribute
  value?: AttributeValue
}

/**
 * Attributes and values that are named in a sheet: `<NameSheet v-model:show="show" v-bind="sheet" @save="save" />`. The
 * sheet stays open when the service refuses, so that nobody types a name twice.
 */
export function useNaming(list: ReturnType<typeof useClassAttributes>, beforeChange?: () => void) {
  const { run, commit } = useOverlay()
  const show = ref(false)
  const named = ref<Named>({ title: '' })
  const sheet = computed(() => {
    const { title, isValue, attribute, value } = named.value
    return {
      title,
      label: isValue ? ('规格值' as const) : ('规格名称' as const),
      name: isValue ? value?.attributeValue : attribute?.attributeName,
      restrictiveStock: attribute?.restrictiveStock,
      isUsed: !!(attribute?.sc || attribute?.pc),
    }
  })

  function name(target: Named) {
    named.value = target
    show.value = true
  }

  async function submit(msg: string, change: () => Promise<unknown>, send = run) {
    beforeChange?.()
    await send(msg, work => {
      // Whoever stops waiting once it is changed has only waited for the list behind.
      void until(() => work.isGivenUp).then(() => work.fate === 'done' && (show.value = false))
      return change()
    })
    show.value = false
  }

  function save(text: string, restrictiveStock: boolean) {
    const { isValue, attribute, value } = named.value
    if (isValue) {
      if (!value) return submit('正在添加', () => list.addValue(attribute!, text), commit)
      if (text !== value.attributeValue) return submit('正在提交修改', () => list.changeValue(value, text))
    } else {
      if (list.isTaken(text, attribute)) return toast.fail('该分类下已存在该规格')
      if (!attribute) return submit('保存中', () => list.addAttribute(text, restrictiveStock), commit)
      if (text !== attribute.attributeName || restrictiveStock !== attribute.restrictiveStock)
        return submit('正在提交修改', () => list.changeAttribute(attribute, text, restrictiveStock))
    }
    show.value = false
  }

  async function remove(notice: string, attribute: ClassAttribute, value?: AttributeValue) {
    if (!(await confirm(notice, { title: '提示', danger: true }))) return
    await submit('正在删除规格', () => (value ? list.removeValue(attribute, value) : list.removeAttribute(attribute)))
  }

  return { show, named, sheet, name, save, remove }
}
