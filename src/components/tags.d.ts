/** Registered at start-up, so that any page places them without an import. */
declare module 'vue' {
  export interface GlobalComponents {
    KdEntrance: typeof import('./page/KdEntrance.vue').default
    SpriteIcon: typeof import('./pictures/SpriteIcon.vue').default
  }
}
export {}
