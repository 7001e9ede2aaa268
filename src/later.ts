import { mindLostPictures } from '@/core/lostPictures'
import '@/later.css'

/* What all screens behind the sign-in page need, the members of their templates, and the first of these screens. */

export { default as Home } from '@/pages/reports/Home.vue'
export { installMembers } from '@/templates'
mindLostPictures()
