import type { SaveStudyLogReply } from '@/api/courses'
import type { StudyListener, StudyServer } from './contracts'

interface CheckSetup extends Pick<StudyListener, 'onCheck' | 'onRelease' | 'onTimeout'> {
  /** Tells the server that the check was passed. */
  report(): ReturnType<StudyServer['debLocking']>
  /** The server takes no pass, and demands no other check: this log will never count again. */
  onDeadEnd(): void
}

const demandsCheck = (reply: SaveStudyLogReply) =>
  !!reply.VerifyKey && !!(reply.IsVerify || reply.IsVerifyFace)

/** The checks that the server demands in one log. */
export function createPresenceCheck({ report, onCheck, onRelease, onTimeout, onDeadEnd }: CheckSetup) {
  const check = { key: 0, pending: false, heed, pass }

  function heed(reply?: SaveStudyLogReply | null) {
    if (!reply) return
    if (reply.VerifyTimeout) return onTimeout()
    const key = reply.VerifyKey || 0
    // A reply without a demand must not make a pending check forget its key.
    if (key === check.key || (!key && check.pending)) return
    check.key = key
    if (!demandsCheck(reply) || check.pending) return
    check.pending = true
    onCheck()
  }

  async function pass() {
    if (!check.pending) return
    try {
      const { IsOk, Retry } = await report()
      if (IsOk) {
        check.pending = false
        return onRelease()
      }
      if (!Retry || !(Retry.VerifyTimeout || demandsCheck(Retry))) return onDeadEnd()
      heed(Retry)
      onCheck()
    } catch (failure) {
      onCheck(failure)
    }
  }

  return check
}
