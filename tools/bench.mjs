/*
 * Prepares packages and browser, builds the app, then measures it.
 */
import { installBrowser, installPackages, must } from './setup.mjs'

installPackages()
installBrowser()
must('npx', 'vite', 'build', '--logLevel', 'warn')
must('npx', 'tsx', 'tools/bench.ts')
