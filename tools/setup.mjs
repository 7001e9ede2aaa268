// Runs on a machine that has Node and nothing else, so it uses nothing else.
import { execFileSync, spawnSync } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { brotliDecompressSync } from 'node:zlib'

const STAMP = 'node_modules/.installed'

// The bundler announces a way of reading its settings that Node 20 does not have yet.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true'
process.env.DEBIAN_FRONTEND = 'noninteractive'

/** Runs a command in this window; answers whether it succeeded. */
export function run(command, ...args) {
  console.log(`\n> ${[command, ...args].join(' ')}`)
  return spawnSync(command, args, { stdio: 'inherit', shell: process.platform === 'win32' }).status === 0
}

export function must(command, ...args) {
  if (!run(command, ...args)) process.exit(1)
}

/** Installs the packages unless these very ones are there. */
export function installPackages() {
  const lock = readFileSync('package-lock.json', 'utf8')
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === lock) return
  must('npm', 'ci', '--loglevel', 'error')
  writeFileSync(STAMP, lock)
}

const answer = (command, ...args) => {
  try {
    return execFileSync(command, args, { encoding: 'utf8', stdio: ['ignore', 'pipe', 'ignore'] }).trim()
  } catch {
    return ''
  }
}

const findBrowser = () =>
  process.env.CHROMIUM ||
  ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']
    .map(name => answer('which', name))
    .find(Boolean)

/** A Chromium for the journeys, and a font for Chinese text. */
export function installBrowser() {
  const missing = [findBrowser() ? '' : 'chromium', answer('fc-list', ':lang=zh') ? '' : 'fonts-noto-cjk'].filter(
    Boolean,
  )
  if (missing.length && answer('which', 'apt-get')) {
    const root = process.getuid?.() === 0 ? [] : ['sudo']
    const [apt, ...rest] = [...root, 'apt-get']
    run(apt, ...rest, 'update', '-qq')
    run(apt, ...rest, 'install', '-y', '-qq', ...missing)
  }
  const browser = findBrowser()
  if (browser) process.env.CHROMIUM = browser
  else must('npx', 'playwright', 'install', 'chromium')
}

/** Where the journeys look for a Chromium as old as the oldest web views that the app must run in. */
const OLD = 'node_modules/.cache/old-chromium'

/** Unpacks it. Its package has it for Linux alone; elsewhere the journeys do without. */
export function unpackOldBrowser() {
  if (existsSync(OLD) || process.platform !== 'linux' || process.arch !== 'x64') return
  const packed = readFileSync('node_modules/chrome-aws-lambda/bin/chromium.br')
  mkdirSync('node_modules/.cache', { recursive: true })
  writeFileSync(`${OLD}.part`, brotliDecompressSync(packed), { mode: 0o755 })
  renameSync(`${OLD}.part`, OLD)
}
