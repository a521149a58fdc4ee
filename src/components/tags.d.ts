/** Registered at start-up, so that any page places them without an import. */
declare module 'vue' {
  export interface GlobalComponents {
    KdEntrance: typeof import('./KdEntrance.vue').default
    SpriteIcon: typeof import('./SpriteIcon.vue').default
  }
}
export {}
