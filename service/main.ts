import { demonstration } from './account/people.seed'
import { realServer } from './core/forward'
import { start } from './server'

/*
 * The app's only server on a developer's machine. Settings: PORT, HOST (0.0.0.0 lets other machines in), DATA (the folder
 * for its state), TENANT_URL and BACKSTAGE_URL (a real service to ask instead). With "--dev" the app runs from its sources.
 */

const port = Number(process.env.PORT || 8080)
const { address } = await start({
  port,
  host: process.env.HOST || undefined,
  dev: process.argv.includes('--dev'),
}).catch(error => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Choose another: PORT=${port + 1} npm start`)
  process.exit(1)
})
const { tenantName, mobileNo, password } = demonstration

console.log(`The app             ${address}/`)
console.log(`A simulated phone   ${address}/phone/`)
// Which a real service does not know.
if (!realServer('/api/transfer/')) console.log(`Sign in             ${tenantName}, ${mobileNo}, ${password}`)
