import { installPackages, must } from './setup.mjs'

installPackages()
must('npx', 'vite', 'build', '--logLevel', 'warn')
must('npx', 'vite', 'build', '--logLevel', 'warn', '--config', 'phone/vite.config.ts')
must('npx', 'tsx', 'service/main.ts')
