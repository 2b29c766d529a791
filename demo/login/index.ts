import './deployment'
import './legal'
import './service'

export { lockAccount, closeAccount, setPassword } from './accounts'
export { demandRecentProof, masked, ownerOf, redeemProof, type Way } from './securityCentre'
export { offerSingleSignOn } from './signOnPage'
