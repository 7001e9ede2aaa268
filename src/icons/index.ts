/** A body, more or less filled, with its outline, and single lines. */
const drawn = (filling: number, body: string, lines: string) =>
  `<g stroke="currentColor" stroke-linecap="round" stroke-linejoin="round" stroke-width="1.75"><path fill="currentColor" fill-opacity="${filling}" d="${body}"/><path fill="none" d="${lines}"/></g>`
/** A tinted body with an outline, for icons that lead to a task. */
const tinted = (body: string, lines = '') => drawn(0.22, body, lines)
/** An icon of the tab bar, and the same while its tab is open. */
const tab = <Id extends string>(id: Id, body: string, lines: string) =>
  ({ [`tab-${id}`]: drawn(0, body, lines), [`tab-${id}-active`]: drawn(1, body, lines) }) as Record<
    `tab-${Id}${'' | '-active'}`,
    string
  >
/**
 * A pale shape without an outline, at about a third of the strength of `solid`. The sort icons are
 * put together from the two: both arrows pale while nothing is sorted, and the one of the current
 * direction solid. Since each helper returns a complete element, the results can simply be joined
 * as text. Both take the colour of the text around them.
 */
const faint = (shape: string) => `<path fill="currentColor" opacity=".35" d="${shape}"/>`
/** Where shapes lie over each other, they cut a hole. */
const solid = (shapes: string) => `<path fill="currentColor" fill-rule="evenodd" d="${shapes}"/>`

/**
 * A triangle that points up, with rounded corners: from the tip at a height of 4.4 down to a base
 * at 10.3, between 7.6 and 16.4 at its corners. All three sort icons use the same two paths, so
 * nothing moves when the direction changes.
 */
const upper = 'M12.8 4.4l3.6 4.3a1 1 0 0 1-.8 1.6H8.4a1 1 0 0 1-.8-1.6l3.6-4.3a1 1 0 0 1 1.6 0z'
/**
 * The mirror image of `upper` about the middle of the box: each height y becomes 24 - y, so the
 * tip goes from 4.4 to 19.6 and the base from 10.3 to 13.7, which leaves a gap of 3.4 between the
 * two. Mirroring also turns the direction of the arcs, hence their sweep flag of 0 instead of 1. A
 * change to one path has to be made to the other in the same way.
 */
const lower = 'M12.8 19.6l3.6-4.3a1 1 0 0 0-.8-1.6H8.4a1 1 0 0 0-.8 1.6l3.6 4.3a1 1 0 0 0 1.6 0z'
/**
 * The roof of a shop, with three scallops along its lower edge. They are drawn from right to left,
 * from 20.5 to 3.5, and their widths of 5.67, 5.66 and 5.67 add up to these 17. The radius is half
 * of such a width, so each is a half circle that hangs down to about 11.8; the walls in the icons
 * that use it therefore start at 12.5. The tab of the shop fills it not at all or fully, the
 * `shop` icon only lightly.
 */
const awning = 'M6 4h12l2.5 5a2.83 2.83 0 0 1-5.67 0 2.83 2.83 0 0 1-5.66 0A2.83 2.83 0 0 1 3.5 9z'
/**
 * A rounded rectangle from 3 to 21 across and from 5 to 19 down, with corners of radius 3. The
 * stripe of `member_card` runs from 3 to 21 as well, so it meets both edges; whoever changes the
 * width here has to change that line too.
 */
const card = 'M6 5h12a3 3 0 0 1 3 3v8a3 3 0 0 1-3 3H6a3 3 0 0 1-3-3V8a3 3 0 0 1 3-3z'
/**
 * The same outline as `card`, but with the lower right corner cut away along an arc of radius 4.2
 * around the point 18, 16.4. That leaves room for a small sign: the plus of `sellCard` and the
 * tick of `writeOffCard` both lie between 16.8 and 22 across and start at 15 or lower. A larger
 * sign, or one further to the left, would run into the edge of the card.
 */
const cardWithNotch = 'M6 5h12a3 3 0 0 1 3 3v4.2h-3a4.2 4.2 0 0 0-4.2 4.2V19H6a3 3 0 0 1-3-3V8a3 3 0 0 1 3-3z'
/**
 * Two half circles of radius 9 around the middle, the right one downwards and the left one back
 * up. One arc cannot do it, because an SVG arc that ends where it starts is not drawn. The circle
 * reaches from 3 to 21, which keeps its outline inside the box.
 */
const circle = 'M12 3a9 9 0 1 1 0 18 9 9 0 0 1 0-18z'
/**
 * A rounded rectangle from 3 to 21 across and from 6 to 18 down, with a bite in the middle of
 * either side. Each bite is 4.8 high with a radius of 2.5, a little less than a half circle, and
 * so goes 1.8 deep. The sweep flag of 0 turns these arcs inwards, while the corners have 1; with 1
 * they would bulge out of the ticket. `couponBag4activity` has a copy of this path that lies 2
 * lower, to make room for a line above it, and does not follow changes made here.
 */
const ticket =
  'M5 6h14a2 2 0 0 1 2 2v1.6a2.5 2.5 0 0 0 0 4.8V16a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-1.6a2.5 2.5 0 0 0 0-4.8V8a2 2 0 0 1 2-2z'

/** The app's icons: an id, and the icon of the set that draws it, or a drawing of our own in a box of 24 by 24. */
export const icons = {
  RightCornerMarker: solid('M24 3v17a4 4 0 0 1-4 4H3zM13.6 18.7l3.1 3.1 5.4-6.2-1.5-1.3-4 4.6-1.6-1.6z'),
  ServerBookCenter: tinted(
    'M6.5 5h11A2.5 2.5 0 0 1 20 7.5v11a2.5 2.5 0 0 1-2.5 2.5h-11A2.5 2.5 0 0 1 4 18.5v-11A2.5 2.5 0 0 1 6.5 5z',
    'M4 10h16M8 3v3.5M16 3v3.5M9 15.3l2.2 2.2 4-4.2',
  ),
  add: 'plus',
  add1: 'circle-plus',
  add2: 'square-rounded-plus',
  addPipeline: tinted(
    'M7 3h10a2 2 0 0 1 2 2v16l-2.33-1.7L14.33 21 12 19.3 9.67 21l-2.34-1.7L5 21V5a2 2 0 0 1 2-2z',
    'M9.3 7l2.7 3.3L14.7 7M12 10.3V15.5M9.5 12.3h5',
  ),
  addr: 'building-store',
  address: 'map-pin',
  arrowIcon: 'chevron-right',
  bubble: 'chart-bubble',
  carListIcon: 'shopping-cart',
  campaign: 'confetti',
  card: 'credit-card',
  check: 'check',
  checkBoxActive: 'square-check-filled',
  checkBoxActiveR: 'circle-check-filled',
  checkBoxInActive: 'square',
  checkBoxPartActive: 'square-minus-filled',
  checkmark: 'circle-check-filled',
  clazzMenu: 'layout-grid',
  clerk: tinted(
    'M12 3.5a4 4 0 1 1 0 8 4 4 0 0 1 0-8zM4.5 20.5a5.5 5.5 0 0 1 5.5-5.5h4a5.5 5.5 0 0 1 5.5 5.5z',
    'M10 15l2 2.8 2-2.8',
  ),
  clock: 'clock',
  close: 'x',
  collage: tinted(
    'M5.5 8h2.7a2.2 2.2 0 1 1 3.6 0H15a1 1 0 0 1 1 1v3.2a2.2 2.2 0 1 1 0 3.6V19a1 1 0 0 1-1 1H5.5A1.5 1.5 0 0 1 4 18.5v-9A1.5 1.5 0 0 1 5.5 8z',
  ),
  cooperation: tinted(
    'M12 3a2.5 2.5 0 1 1 0 5 2.5 2.5 0 0 1 0-5zM5.5 15a2.5 2.5 0 1 1 0 5 2.5 2.5 0 0 1 0-5zM18.5 15a2.5 2.5 0 1 1 0 5 2.5 2.5 0 0 1 0-5z',
    'M10.7 7.7l-4 7.6M13.3 7.7l4 7.6M8 17.5h8',
  ),
  copy: 'copy',
  coupon: tinted(ticket, 'M14.5 9.5v1M14.5 13.5v1'),
  couponBag: 'wallet',
  couponBag4activity: tinted(
    'M5 8h14a2 2 0 0 1 2 2v1.6a2.5 2.5 0 0 0 0 4.8V18a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-1.6a2.5 2.5 0 0 0 0-4.8V10a2 2 0 0 1 2-2z',
    'M5.5 4.5h13M14.5 11.5v1M14.5 15.5v1',
  ),
  couponBagCheckActive: 'circle-check-filled',
  couponBagCheckInactive: 'circle',
  couponBagManage: 'folders',
  dataSetting: 'adjustments-horizontal',
  delete: 'trash',
  'detail-on-door-icon': 'home-move',
  'detail-on-store-icon': 'building-store',
  dirRight: 'chevron-right',
  // The sign of the app itself: peaks that are the knots of a net.
  dode:
    tinted('M3 18.5l6.5-11 4 6 3-4 4.5 9z') +
    solid('M9.5 5.3a2.2 2.2 0 1 1 0 4.4 2.2 2.2 0 0 1 0-4.4zM16.5 7.3a2.2 2.2 0 1 1 0 4.4 2.2 2.2 0 0 1 0-4.4z'),
  dough: 'chart-donut',
  down: 'chevron-down',
  downArrows: 'arrow-down',
  download: 'download',
  edit: 'edit',
  edit2: 'pencil',
  edit3: 'edit',
  edit4: 'edit-circle',
  expandCoupon: tinted(ticket, 'M12 15V9M9.5 11.3L12 9l2.5 2.3'),
  expansionCoupon: 'trending-up',
  export: 'file-export',
  fastAddPipeline: tinted(
    'M14 4a8 8 0 1 1 0 16 8 8 0 0 1 0-16z',
    'M1.5 8.5h3M1 12h2.5M1.5 15.5h3M11 8l3 3.6L17 8M14 11.6V16.3M11.3 13.5h5.4',
  ),
  filterIcon: 'filter',
  gift: 'gift',
  goodsManage: tinted('M6 8h12l1.2 10.7a2 2 0 0 1-2 2.3H6.8a2 2 0 0 1-2-2.3z', 'M9 11V6.5a3 3 0 0 1 6 0V11'),
  grayAdd: 'circle-plus',
  haltTheSales: 'ban',
  icon1: 'info-circle',
  integral: tinted(circle) + solid('M12 7.4l1.3 3.1 3.4.3-2.6 2.2.8 3.3-2.9-1.7-2.9 1.7.8-3.3-2.6-2.2 3.4-.3z'),
  'left-right-change': 'arrows-exchange',
  'member-detail-add-btn': 'plus',
  'member-detail-edit': 'pencil',
  'member-detail-edit-btn': 'edit',
  logoDesign: 'palette',
  memberInformation: 'id',
  member_card: tinted(card, 'M3 10h18M7 15h3.5'),
  membership_level: tinted('M3.5 8.5l4.5 3.5 4-6.5 4 6.5 4.5-3.5L19 18.5H5z'),
  menu: 'dots',
  minus: 'minus',
  orderClose: 'circle-x',
  orderFinish: 'circle-check',
  orderIcon: 'clipboard-list',
  orderSettings: tinted(
    'M6.5 3.5h11a3 3 0 0 1 3 3v11a3 3 0 0 1-3 3h-11a3 3 0 0 1-3-3v-11a3 3 0 0 1 3-3z',
    'M7.5 9h5M16.5 7.5v3M7.5 15h1.5M12 13.5v3M15 15h1.5',
  ),
  orderWait: 'clock-hour-4',
  orders: tinted(
    'M7 3h10a2 2 0 0 1 2 2v16l-2.33-1.7L14.33 21 12 19.3 9.67 21l-2.34-1.7L5 21V5a2 2 0 0 1 2-2z',
    'M9 8h6M9 12h6',
  ),
  phone: 'phone',
  phoneCall: 'phone-call',
  play: 'player-play-filled',
  poster: 'brush',
  'prize-draw': tinted(
    'M4.5 8h15A1.5 1.5 0 0 1 21 9.5V12H3V9.5A1.5 1.5 0 0 1 4.5 8zM5 12h14v7a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2z',
    'M12 8v13M12 8C10 2.5 5.5 3 6.5 6.2 7 7.6 9 8 12 8c3 0 5-.4 5.5-1.8C18.5 3 14 2.5 12 8',
  ),
  redDel: solid('M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20zM8 11a1 1 0 0 0 0 2h8a1 1 0 0 0 0-2z'),
  refill: 'package-import',
  refresh: 'refresh',
  qrcode: 'qrcode',
  question: 'help-circle',
  required: 'asterisk',
  round_add: 'circle-plus-filled',
  'scan-down': 'photo-down',
  scanning_code: 'scan',
  temperature: 'temperature',
  torch: 'bulb',
  'torch-off': 'bulb-off',
  search: 'search',
  sellCard: tinted(cardWithNotch, 'M3 9.3h18M19.3 15v5M16.8 17.5h5'),
  settings: 'settings',
  share: 'share',
  sort: faint(upper + lower),
  sortDown: faint(upper) + solid(lower),
  sortUp: solid(upper) + faint(lower),
  stat: 'chart-bar',
  take_out_order: 'moped',
  toDoorFee: tinted(
    'M3 11.5l9-8 9 8h-2v7a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2v-7z',
    'M9.5 10.3l2.5 2.9 2.5-2.9M12 13.2V17M9.8 14.8h4.4',
  ),
  toastSucc: 'circle-check',
  unConfirm: 'hourglass',
  unSettle: 'coin-yuan',
  up: 'chevron-up',
  upArrows: 'arrow-up',
  vendingMachine: 'fridge',
  videoCoupon: tinted(
    'M7 4h10a4 4 0 0 1 4 4v8a4 4 0 0 1-4 4H7a4 4 0 0 1-4-4V8a4 4 0 0 1 4-4z',
    'M10.3 9.2v5.6l4.6-2.8z',
  ),
  writeOffCard: tinted(cardWithNotch, 'M3 9.3h18M16.8 17.8l1.9 1.9 3.3-3.9'),
  'yy-search-O': 'search',

  // The tab bar, the account and the shops.
  ...tab('home', 'M6.5 16a5.5 5.5 0 0 1 11 0z', 'M2.5 16h19M6.5 20h11M12 4v2.8M4.3 8.3l1.9 1.9M19.7 8.3l-1.9 1.9'),
  ...tab(
    'member',
    'M9 4a3.7 3.7 0 1 1 0 7.4A3.7 3.7 0 0 1 9 4zM2.5 20a6 6 0 0 1 6-5h1a6 6 0 0 1 6 5z',
    'M15.5 4.3a3.7 3.7 0 0 1 0 6.8M18 15.3a6 6 0 0 1 3.5 4.7',
  ),
  ...tab(
    'activity',
    'M5 9h3l8-4.5v15L8 15H5a1.5 1.5 0 0 1-1.5-1.5v-3A1.5 1.5 0 0 1 5 9z',
    'M8.5 15.3V18a2.2 2.2 0 0 0 4.4 0v-.4M19.5 9.5a4 4 0 0 1 0 5',
  ),
  ...tab('my', awning, 'M5.5 12.5V20h13v-7.5M10 20v-4h4v4'),
  'tab-scanner': 'scan',
  shop: tinted(awning, 'M5.5 12.5V20h13v-7.5M10 20v-4h4v4'),
  enterprise: tinted(
    'M7 3h6a2 2 0 0 1 2 2v16H5V5a2 2 0 0 1 2-2z',
    'M15 9.5h3a2 2 0 0 1 2 2V21M3 21h18M9 7.5h2M9 12h2M9 16.5h2',
  ),
  post: tinted(
    'M7.5 6h9A2.5 2.5 0 0 1 19 8.5v10a2.5 2.5 0 0 1-2.5 2.5h-9A2.5 2.5 0 0 1 5 18.5v-10A2.5 2.5 0 0 1 7.5 6z',
    'M10 6V4.5A1.5 1.5 0 0 1 11.5 3h1A1.5 1.5 0 0 1 14 4.5V6M12 9.5a2 2 0 1 1 0 4 2 2 0 0 1 0-4zM9 17.3h6',
  ),
  'business-hours': tinted(circle, 'M12 7.5V12l3 2'),
  bell: tinted('M12 4a6 6 0 0 1 6 6v3.5l1.8 3.5H4.2L6 13.5V10a6 6 0 0 1 6-6z', 'M12 2.5V4M10 20a2.2 2.2 0 0 0 4 0'),
  message: tinted(
    'M6.5 4h11A3.5 3.5 0 0 1 21 7.5v6a3.5 3.5 0 0 1-3.5 3.5H12l-5 4v-4h-.5A3.5 3.5 0 0 1 3 13.5v-6A3.5 3.5 0 0 1 6.5 4z',
    'M8 10.5h0M12 10.5h0M16 10.5h0',
  ),
  'wechat-card': tinted(
    'M5.5 8.5h4a2.5 2.5 0 0 0 5 0h4A2.5 2.5 0 0 1 21 11v6.5a2.5 2.5 0 0 1-2.5 2.5h-13A2.5 2.5 0 0 1 3 17.5V11a2.5 2.5 0 0 1 2.5-2.5z',
    'M6 8.5V6a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2v2.5',
  ),
  report: tinted(
    'M6.5 3.5h11a3 3 0 0 1 3 3v11a3 3 0 0 1-3 3h-11a3 3 0 0 1-3-3v-11a3 3 0 0 1 3-3z',
    'M8 16.5v-3M12 16.5v-9M16 16.5v-6',
  ),
  headset: 'headset',
  help: 'help-circle',
  cashierReport: 'cash-register',
  analysisReport: 'chart-line',
  rfmReport: 'users-group',
  pack: 'package',
  delivery: 'truck-delivery',
  levelDiscount: 'rosette-discount',
  refunded: 'receipt-refund',
  rowsOfBills: 'list-details',
  rowsOfGoods: 'photo',
  allBills: 'list-search',
  'map-pin': 'map-pin',
  map: 'map-2',
  locate: 'current-location',
  calendar: 'calendar',
  camera: 'camera',
  album: 'photo',
  'image-plus': 'photo-plus',
  experience: 'sparkles',
  eye: 'eye',
  'eye-off': 'eye-closed',
  wechat: 'brand-wechat',
  apple: 'brand-apple-filled',
  alipay: 'brand-alipay',
  'arrow-left': 'chevron-left',
  'arrow-right': 'chevron-right',
  circle: 'circle',
  cross: 'x',
  document: 'file-text',
  'dining-table': tinted(
    'M3.5 8h17a1 1 0 0 1 1 1v1.5a1 1 0 0 1-1 1h-17a1 1 0 0 1-1-1V9a1 1 0 0 1 1-1z',
    'M6 11.5V19M18 11.5V19',
  ),
  lock: 'lock',
  logout: 'logout',
  grip: 'grip-horizontal',
  toTop: 'arrow-bar-to-up',
  user: 'user',
  'user-plus': 'user-plus',
  backspace: 'backspace',
  bulb: 'bulb',
  'face-id': 'face-id',
  'mood-smile': 'mood-smile',
  like: 'heart-filled',
  comment: 'message-circle-filled',
  passOn: 'share-3',
  cake: 'cake',
  'keyboard-hide': 'keyboard-hide',
}

/**
 * Taken from the keys, so a new entry is allowed at once and a misspelt name does not compile.
 * This holds only as long as every key is known literally. That is why `tab` casts its result:
 * computed keys would otherwise widen to any string, and spreading them into `icons` would let
 * every name pass. With the cast, `tab('home', …)` adds exactly 'tab-home' and 'tab-home-active'.
 * Giving `icons` a type such as a record of strings would lose the check in the same way.
 */
export type IconName = keyof typeof icons
