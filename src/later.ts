import type { Component } from 'vue'

/* What only the screens behind the sign-in page need: the members of their templates, and the list of their files. */

export { installMembers } from '@/members'
export const files = import.meta.glob<{ default: Component }>(['./pages/*/*.vue', '!./pages/start/*.vue'])
