import { account, grantPoints, type Account } from '../../demo/stores'

/** Enough for the usual gifts: in January nobody has earned that much yet. */
export const earn = (name: Account = 'learner') =>
  grantPoints(account(name), { task: 'ExaminationFormalExam', points: 1000, title: '竞赛' })
