import type { Component } from 'vue'
import { mindLostPictures } from '@/core/lostPictures'
import '@/later.css'

/* What only the screens behind the sign-in page need: the members of their templates, and the list of their files. */

export { installMembers } from '@/templates'
mindLostPictures()

export const files = import.meta.glob<{ default: Component }>(['./pages/*/*.vue', '!./pages/start/*.vue'])
