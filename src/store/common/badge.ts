/** A word on a badge, and its colour: `<span class="badge" :class="`badge--${tone}`">`. A quiet one is grey. */
export interface Badge {
  text: string
  tone: 'quiet' | 'accent' | 'success' | 'warning' | 'danger'
}
