import type { Plugin } from 'vite'

/** By file of the kit: its own words, and what stands there instead. */
const MENDS: Record<string, [from: string, to: string][]> = {
  // A tab that only switches has no panel, which must not be named then.
  'tab/Tab.mjs': [['"controls": id,', '"controls": slots.default || parent.props.animated ? id : void 0,']],
  'stepper/Stepper.mjs': [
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
  ],
  'number-keyboard/NumberKeyboardKey.mjs': [
    ['"role": "button",', '"role": "button", "aria-label": props.type === "delete" ? "删除" : void 0,'],
  ],
}

/** Tells those who do not see the kit's controls what they are. */
export const kitNames = (): Plugin => ({
  name: 'kit-names',
  enforce: 'pre',
  transform(code, id) {
    const file = id.split('?')[0].split('/vant/es/')[1]
    if (!MENDS[file]) return
    for (const [from] of MENDS[file]) if (!code.includes(from)) this.error(`The kit's ${file} has changed: ${from}`)
    return MENDS[file].reduce((mended, [from, to]) => mended.replace(from, to), code)
  },
})
