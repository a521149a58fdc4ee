/** Tutorials on one subject. */
export interface TutorialGroup {
  class: string
  /** Path below the image host. */
  icon: string
  /** "red" marks what everybody should read. */
  list: { id: number; title: string; style?: string }[]
}

type Kind = 'title' | 'info' | 'blankLine' | 'smallTitle' | 'miniTitle' | 'video' | 'image' | 'button'

/** A piece of a tutorial. */
export interface TutorialBlock {
  style: Kind
  /** Its text; the whole address of a film, the path of a picture below the image host. */
  value: string
  /** Where a button leads. */
  page?: string
}
