import { ACCOUNTS } from '../stores/people'
import { startDeployment, type DeploymentOptions } from './deployment'
import { DEMO_PASSWORD } from './environment'
import { publicKey } from './rsa'

export const PORT = Number(process.env.PORT || 4100)

function explainBusyPort(error: NodeJS.ErrnoException & { port?: number }): never {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(
    `Port ${error.port} is in use. The demo takes three in a row, from ${PORT}; set PORT to change that, as in PORT=${PORT + 100} npm start`,
  )
  process.exit(1)
}

/** Starts the deployment for a person, and tells them where it is and who they can be. */
export async function startAndWelcome(assets?: DeploymentOptions['assets']) {
  const options = { port: PORT, host: process.env.HOST, attended: true, assets }
  const { addresses } = await startDeployment(options).catch(explainBusyPort)
  const accounts = Object.entries(ACCOUNTS).map(([name, about]) => `    ${name.padEnd(12)}${about}`)
  // Made now, so that the first login does not wait for it.
  publicKey()
  console.log(`
  Oskavel's demo deployment: a stand-in for the platform, with its data in memory.

    Phone app   ${addresses.app}
    Web build   ${addresses.web}
    Files       ${addresses.files}

  Accounts, each with the password ${process.env.DEMO_PASSWORD ? 'in DEMO_PASSWORD' : DEMO_PASSWORD}

${accounts.join('\n')}

  Verification codes are printed here.
`)
}
