/** The kit's controls are placed by tag without an import. */
declare module 'vue' {
  // Vue's template type checking reads this interface to know the props of each tag. It holds
  // types only and registers nothing at runtime, so an entry alone doesn't make a tag render.
  export interface GlobalComponents {
    AppModal: typeof import('./AppModal.vue').default
    BottomSheet: typeof import('./BottomSheet.vue').default
    CalendarSheet: typeof import('./CalendarSheet.vue').default
    DateSheet: typeof import('./DateSheet.vue').default
    CardBox: typeof import('./CardBox.vue').default
    FigureRow: typeof import('./FigureRow.vue').default
    ReportTable: typeof import('./ReportTable.vue').default
    StateLine: typeof import('./StateLine.vue').default
    StateTag: typeof import('./StateTag.vue').default
    ListRow: typeof import('./ListRow.vue').default
    KdEntrance: typeof import('./KdEntrance.vue').default
    SpriteIcon: typeof import('./SpriteIcon.vue').default
    InfoRow: typeof import('./InfoRow.vue').default
    SumBlock: typeof import('./SumBlock.vue').default
    TickMark: typeof import('./TickMark.vue').default
  }
}
/**
 * Makes this a module, so that the block above extends Vue's own types and doesn't replace them.
 */
export {}
