// Runs a tool that looks at the built app in a browser: `node tools/browse.mjs look /clerk`.
import { installBrowser, installPackages, must } from './setup.mjs'

const [tool, ...words] = process.argv.slice(2)
installPackages()
installBrowser()
must('npx', 'vite', 'build', '--logLevel', 'warn')
must('npx', 'vite', 'build', '--logLevel', 'warn', '--config', 'phone/vite.config.ts')
must('npx', 'tsx', `tools/${tool}.ts`, ...words)
