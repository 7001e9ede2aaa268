/*
 * Starts the desk page by mounting `Desk` on `#desk`.
 */
import { createApp } from 'vue'
import './desk.css'
import Desk from './Desk.vue'

createApp(Desk).mount('#desk')
