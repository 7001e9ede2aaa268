import { installPackages, must } from './setup.mjs'

const shell = process.ppid
installPackages()
must('npx', 'vite', 'build', '--logLevel', 'warn')
must('npx', 'vite', 'build', '--logLevel', 'warn', '--config', 'phone/vite.config.ts')

// The service runs in this very process, and ends with the shell that npm has started it by: npm, when it is ended, tells
// nobody else.
setInterval(() => process.ppid === shell || process.exit(), 200).unref()
const { register } = await import('tsx/esm/api')
register()
await import('../service/main.ts')
