import type { Component } from 'vue'

/** Where the screens behind the sign-in page are. The list is as large as one of them. */
export const files = import.meta.glob<{ default: Component }>(['./pages/*/*.vue', '!./pages/start/*.vue'])
