/*
 * Prepares the machine, then runs the builds, the static checks and both test suites one after
 * another, going on when a step fails. The exit code is 1 if a step failed or a report counts a
 * failed test.
 */
import { readFileSync, rmSync } from 'node:fs'
import { installBrowser, installPackages, run, unpackOldBrowser } from './setup.mjs'

installPackages()
installBrowser()
unpackOldBrowser()
// Old reports go first: a suite that breaks before it writes its own would otherwise be counted by
// the last run's numbers.
rmSync('test-results', { recursive: true, force: true })

const steps = {
  build: ['vite', 'build', '--logLevel', 'warn'],
  'build of the phone': ['vite', 'build', '--logLevel', 'warn', '--config', 'phone/vite.config.ts'],
  types: ['vue-tsc', '--noEmit'],
  lint: ['eslint', '.'],
  format: ['prettier', '--check', '--log-level', 'warn', '.'],
  'unit tests': ['vitest', 'run', '--reporter=default', '--reporter=json', '--outputFile=test-results/unit.json'],
  journeys: ['playwright', 'test'],
}
const broken = Object.keys(steps).filter(step => !run('npx', ...steps[step]))

function counted(file, count) {
  try {
    return count(JSON.parse(readFileSync(file, 'utf8')))
  } catch {
    return [0, 1] // a run that leaves no report has failed
  }
}
const units = counted('test-results/unit.json', report => [report.numPassedTests, report.numFailedTests])
/**
 * A flaky journey failed and then passed on a retry, so it counts as passed.
 */
const journeys = counted('test-results/journeys.json', ({ stats }) => [stats.expected + stats.flaky, stats.unexpected])

const passed = units[0] + journeys[0]
const failed = units[1] + journeys[1]
if (broken.length) console.log(`\nFailed: ${broken.join(', ')}`)
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(broken.length || failed ? 1 : 0)
