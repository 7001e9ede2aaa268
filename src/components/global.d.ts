import type * as Vant from 'vant'

/** The kit's controls by the names that templates use; they are imported where they are used. */
type Controls = { [Name in keyof typeof Vant as `Van${Name}`]: (typeof Vant)[Name] }

declare module 'vue' {
  export interface GlobalComponents extends Controls {
    Page: (typeof import('./Page.vue'))['default']
    ScrollView: (typeof import('./ScrollView.vue'))['default']
    PullRefresh: (typeof import('./PullRefresh.vue'))['default']
    PictureSheet: (typeof import('./PictureSheet.vue'))['default']
    Money: (typeof import('./Money.vue'))['default']
    HtmlText: (typeof import('./HtmlText.vue'))['default']
    LoadState: (typeof import('./LoadState.vue'))['default']
    NoData: (typeof import('./NoData.vue'))['default']
    StatusScreen: (typeof import('./StatusScreen.vue'))['default']
    SearchBox: (typeof Vant)['Search']
    SvgIcon: (typeof import('./SvgIcon.vue'))['default']
    MyLoading: (typeof import('./MyLoading.vue'))['default']
    Filter: (typeof import('./Filter.vue'))['default']
    DateTimePicker: (typeof import('./DateTimePicker.vue'))['default']
    Chart: (typeof import('./Chart.vue'))['default']
  }
}
