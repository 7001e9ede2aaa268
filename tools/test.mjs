import { readFileSync, rmSync } from 'node:fs'
import { installBrowser, installPackages, run } from './setup.mjs'

installPackages()
installBrowser()
rmSync('test-results', { recursive: true, force: true })

const sound = [
  ['vite', 'build', '--logLevel', 'warn'],
  ['vite', 'build', '--logLevel', 'warn', '--config', 'phone/vite.config.ts'],
  ['vue-tsc', '--noEmit'],
  ['eslint', '.'],
  ['prettier', '--check', '--log-level', 'warn', '.'],
  ['vitest', 'run', '--reporter=default', '--reporter=json', '--outputFile=test-results/unit.json'],
  ['playwright', 'test'],
].map(command => run('npx', ...command))

function counted(file, count) {
  try {
    return count(JSON.parse(readFileSync(file, 'utf8')))
  } catch {
    return [0, 1] // a run that leaves no report has failed
  }
}
const units = counted('test-results/unit.json', report => [report.numPassedTests, report.numFailedTests])
const journeys = counted('test-results/journeys.json', ({ stats }) => [stats.expected + stats.flaky, stats.unexpected])

const passed = units[0] + journeys[0]
const failed = units[1] + journeys[1]
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(sound.every(Boolean) && !failed ? 0 : 1)
