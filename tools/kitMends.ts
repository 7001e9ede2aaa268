import type { Plugin } from 'vite'

/** By file of the kit: its own words, and what stands there instead. */
const MENDS: Record<string, [from: string, to: string][]> = {
  // The kit sorts a whole group for each of its tabs or boxes, and for each that goes: seconds for hundreds. When the
  // group is drawn first they come in their order, and when it goes nobody asks for it.
  'use/dist/index.esm.mjs': [
    ['sortChildren(parent, publicChildren, internalChildren);', 'if (parent.isMounted) $&'],
    ['const unlink = (child) => {', '$& if (!parent.scope.active) return;'],
  ],
  // In large letters the words of tabs stay whole, and the row of them is swiped.
  'tabs/Tabs.mjs': [['ellipsis: truthProp', 'ellipsis: Boolean']],
  // A tab that only switches has no panel, which must not be named then.
  'tab/Tab.mjs': [['"controls": id,', '"controls": slots.default || parent.props.animated ? id : void 0,']],
  // Browsers send a form of one field by the enter key, also past the questions of a button that stands outside of it.
  'form/Form.mjs': [
    ['preventDefault(event);', '$& if (![...event.target.elements].some(({ type }) => type === "submit")) return;'],
  ],
  'stepper/Stepper.mjs': [
    // What is too large is cut while it is typed: who leaves the field by tapping a button would not see it.
    [
      'let formatted = formatNumber(String(value), !props.integer);',
      '$& if (+formatted > props.max) formatted = String(props.max);',
    ],
    ['createListeners("minus")', '{ "aria-label": "减少" }, createListeners("minus")'],
    ['createListeners("plus")', '{ "aria-label": "增加" }, createListeners("plus")'],
    ['"role": "spinbutton",', '"role": "spinbutton", "aria-label": "数量",'],
    ['"aria-valuemax": props.max,', '"aria-valuemax": Number.isFinite(+props.max) ? props.max : void 0,'],
  ],
  // The field in a row that is tapped can be reached by itself; a button must hold none.
  'field/Field.mjs': [
    [
      '"arrowDirection": props.arrowDirection',
      '"arrowDirection": props.arrowDirection, "role": null, "tabindex": null',
    ],
    // What names a field without a label names what is typed into.
    ['setup(props, {', 'setup(props, { attrs,'],
    ['"aria-labelledby":', '"aria-label": attrs["aria-label"], "aria-labelledby":'],
    // A full field takes what replaces its text, and what stands behind the caret stays. Without a caret, as in one for an
    // e-mail address, it would lose its end to what is typed in the middle.
    ['if (modelValue &&', 'if (!inputRef.value?.selectionEnd &&'],
    ['value.slice(0, selectionEnd)', 'value.slice(0, selectionEnd - inputRef.value.value.length || void 0)'],
    // Number keys have a "-" beside the digits: touched by mistake, it would take away what stands behind it.
    ['formatNumber(value, isNumber, isNumber)', 'formatNumber(value, isNumber, false)'],
    // What is no part of a number goes before its length counts: "1,500" has four digits.
    ['value = limitValueLength(value);\n      const limitDiffLen = originalValue.length - value.length;', ''],
    [
      'let formatterDiffLen = 0;',
      'value = limitValueLength(value); const limitDiffLen = originalValue.length - value.length; $&',
    ],
  ],
  // Of the "-" in a pasted mobile number only the first would go, and the others take the place of its last digits.
  'utils/format.mjs': [['value.replace(/-/, "")', 'value.replace(/-/g, "")']],
  // While its height is measured, a long text is short, and the screen would jump to its top.
  'field/utils.mjs': [
    ['input.style.height = "auto";', 'input.style.marginBottom = `${input.offsetHeight}px`; $&'],
    ['let height = input.scrollHeight;', '$& input.style.marginBottom = "";'],
  ],
  // A radio button or a checkbox at the end of a row is the control; the row is only a larger place to tap.
  'cell/Cell.mjs': [
    ['"role": clickable ?', '"role": clickable && !slots["right-icon"] ?'],
    ['"tabindex": clickable ?', '"tabindex": clickable && !slots["right-icon"] ?'],
  ],
  'popup/Popup.mjs': [
    [
      'role: props.closeOnClickOverlay ? "button" : void 0,',
      'role: props.closeOnClickOverlay ? "button" : void 0, "aria-label": props.closeOnClickOverlay ? "收起弹窗" : void 0,',
    ],
    ['"name": props.closeIcon,', '"name": props.closeIcon, "aria-label": "关闭",'],
    // What is open on a screen is hidden with it, and keeps what was typed there. The kit would close it and open it anew.
    ['let shouldReopen;', 'const isHidden = ref(false);'],
    [
      'if (shouldReopen) {\n        emit("update:show", true);\n        shouldReopen = false;\n      }',
      'isHidden.value = false;',
    ],
    ['close();\n        shouldReopen = true;', 'isHidden.value = true;'],
    ['shouldReopen = false;', ''],
    ['show: props.show,', 'show: props.show && !isHidden.value,'],
    ['[[_vShow, show]]', '[[_vShow, show && !isHidden.value]]'],
    ['useEventListener("popstate", () => {', 'useEventListener("popstate", event => {'],
    ['if (props.closeOnPopstate) {', 'if (props.closeOnPopstate && event.top === String(zIndex.value)) {'],
    ['emit("closed")', 'isHidden.value || $&'],
  ],
  'dialog/Dialog.mjs': [['loading[action] = true;', '']],
  // Its head names no month of which less than a row shows, as it does above a short one at the end.
  'calendar/Calendar.mjs': [['height + heights[i] >= top', 'height + heights[i] >= top + 64']],
  'calendar/CalendarMonth.mjs': [['"role": "grid",', '"role": "group",']],
  'calendar/CalendarDay.mjs': [
    ['"role": "gridcell",', '"role": "button", "aria-disabled": type === "disabled",'],
    ['"disabled" ? void 0 : -1', '"disabled" ? void 0 : 0'],
  ],
  // Its slot holds chips and buttons, which a menu must not.
  'dropdown-item/DropdownItem.mjs': [
    ['"role": "menu",', '"role": "group",'],
    ['"role": "menuitem",', '"role": "radio", "aria-checked": active,'],
  ],
  'picker/PickerColumn.mjs': [
    [
      'role: "button",',
      'role: "button", "aria-pressed": value === props.value, "aria-label": text === "" ? "无" : void 0,',
    ],
    ['"ref": wrapper,', '"ref": wrapper, "role": "group",'],
  ],
  'image-preview/ImagePreview.mjs': [['"role": "button",', '"role": "button", "aria-label": "关闭",']],
  'image-preview/ImagePreviewItem.mjs': [['"fit": "contain",', '"fit": "contain", "alt": "图片",']],
  'rate/Rate.mjs': [
    ['"role": "radio",', '"role": "radio", "aria-label": `${score}星`,'],
    // What only shows is no stop on the way of the keyboard.
    ['"tabindex": disabled ?', '"tabindex": unselectable.value ?'],
    ['"tabindex": props.disabled ?', '"tabindex": unselectable.value ?'],
  ],
  'slider/Slider.mjs': [
    ['setup(props, {', 'setup(props, { attrs,'],
    ['"role": "slider",', '"role": "slider", "aria-label": attrs["aria-label"],'],
  ],
  'number-keyboard/NumberKeyboardKey.mjs': [
    ['"role": "button",', '"role": "button", "aria-label": props.type === "delete" ? "删除" : void 0,'],
  ],
}

/** Tells those who do not see the kit's controls what they are, and keeps large groups of them quick. */
export const kitMends = (): Plugin => ({
  name: 'kit-mends',
  enforce: 'pre',
  transform(code, id) {
    const file = id.split('?')[0].split(/\/vant\/es\/|\/@vant\//)[1]
    if (!MENDS[file]) return
    for (const [from] of MENDS[file]) if (!code.includes(from)) this.error(`The kit's ${file} has changed: ${from}`)
    return MENDS[file].reduce((mended, [from, to]) => mended.replace(from, to), code)
  },
})
