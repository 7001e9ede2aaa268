/*
 * Tells the type checker which components templates may use without an import, and which props
 * they take. `Controls` puts the kit's exports under their prefixed names, and `Over` joins the
 * props of a component of ours with those of the one it wraps. Both end up in Vue's own interface
 * of global components. These are types only: nothing is registered at run time.
 */
import type * as Vant from 'vant'

/** The kit's controls by the names that templates use; they are imported where they are used. */
type Controls = { [Name in keyof typeof Vant as `Van${Name}`]: (typeof Vant)[Name] }

/** A control of ours that hands on to the kit's what it does not know itself. */
type Over<Own, Kit> = Own extends new () => infer Ours
  ? Kit extends new () => infer Theirs
    ? new () => Ours & { $props: Partial<Omit<Theirs['$props' & keyof Theirs], keyof Ours['$props' & keyof Ours]>> }
    : never
  : never

/**
 * Named because it serves twice: as a component, and as what `AvatarField` hands on to. `Over`
 * yields a constructor type again, so such chains work.
 */
type PictureSheet = Over<
  (typeof import('./PictureSheet.vue'))['default'],
  (typeof import('./PictureSource.vue'))['default']
>

/**
 * The import at the top makes this a module, so the block adds to Vue's types instead of replacing
 * them.
 */
declare module 'vue' {
  /** What no component declares: it falls through to the element that is drawn. */
  interface ComponentCustomProps {
    /**
     * Declared as a method, so a handler that takes a narrower event, such as a PointerEvent, is
     * accepted too.
     */
    onClick?(event: MouseEvent): void
  }

  export interface GlobalComponents extends Controls {
    Page: (typeof import('./Page.vue'))['default']
    ListPage: (typeof import('./ListPage.vue'))['default']
    FormPage: (typeof import('./FormPage.vue'))['default']
    /**
     * Where both declare a prop, ours alone counts; the kit's others become optional, even those
     * it requires.
     */
    FormTabs: Over<(typeof import('./FormTabs.vue'))['default'], (typeof Vant)['Tabs']>
    Chips: (typeof import('./Chips.vue'))['default']
    ScrollView: (typeof import('./ScrollView.vue'))['default']
    PullRefresh: (typeof import('./PullRefresh.vue'))['default']
    PictureSource: (typeof import('./PictureSource.vue'))['default']
    PictureSheet: PictureSheet
    PictureTiles: (typeof import('./PictureTiles.vue'))['default']
    PicturesField: Over<
      (typeof import('./PicturesField.vue'))['default'],
      (typeof import('./PictureTiles.vue'))['default']
    >
    PreviewFlie: (typeof import('./PreviewFlie.vue'))['default']
    Money: (typeof import('./Money.vue'))['default']
    /**
     * Both sides must be constructor types: for a component typed as a plain function, `Over`
     * would give never.
     */
    Sheet: Over<(typeof import('./Sheet.vue'))['default'], (typeof Vant)['Popup']>
    ChoiceField: Over<(typeof import('./ChoiceField.vue'))['default'], (typeof Vant)['Field']>
    DateField: Over<(typeof import('./DateField.vue'))['default'], (typeof Vant)['Field']>
    AmountField: Over<(typeof import('./AmountField.vue'))['default'], (typeof Vant)['Field']>
    CountField: Over<(typeof import('./CountField.vue'))['default'], (typeof Vant)['Field']>
    ChoiceCell: (typeof import('./ChoiceCell.vue'))['default']
    TimeRangeSheet: Over<(typeof import('./TimeRangeSheet.vue'))['default'], (typeof Vant)['Popup']>
    SwitchCell: (typeof import('./SwitchCell.vue'))['default']
    AvatarField: Over<(typeof import('./AvatarField.vue'))['default'], PictureSheet>
    HtmlText: (typeof import('./HtmlText.vue'))['default']
    LongList: (typeof import('./LongList.vue'))['default']
    LoadState: (typeof import('./LoadState.vue'))['default']
    NoData: (typeof import('./NoData.vue'))['default']
    StatusScreen: (typeof import('./StatusScreen.vue'))['default']
    /**
     * The kit's own control under a second name, with no component of ours between.
     */
    SearchBox: (typeof Vant)['Search']
    SvgIcon: (typeof import('./SvgIcon.vue'))['default']
    MyLoading: (typeof import('./MyLoading.vue'))['default']
    Filter: (typeof import('./Filter.vue'))['default']
    ListMenu: (typeof import('./ListMenu.vue'))['default']
    DateTimePicker: (typeof import('./DateTimePicker.vue'))['default']
    Chart: (typeof import('./Chart.vue'))['default']
  }
}
