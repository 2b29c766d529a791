import { ACCOUNTS } from '../stores/people'
import { startDeployment, type DeploymentOptions } from './deployment'
import { DEMO_PASSWORD } from './environment'
import { publicKey } from './rsa'

export const PORT = Number(process.env.PORT || 4100)

/** Starts the deployment for a person, and tells them where it is and who they can be. */
export async function startAndWelcome(assets?: DeploymentOptions['assets']) {
  const { addresses } = await startDeployment({ port: PORT, host: process.env.HOST, attended: true, assets })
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
