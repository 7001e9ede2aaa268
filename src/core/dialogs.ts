// Dialogs called from code come without their styles. Loaded when the first one opens.
import 'vant/es/dialog/style/index.mjs'
import 'vant/es/toast/style/index.mjs'

export { closeDialog, showDialog } from 'vant/es/dialog'
export { showToast } from 'vant/es/toast'
