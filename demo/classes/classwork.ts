/*
 * Keeps the homework of the safety class and what its learners hand in. Tasks are fixed, hand-ins
 * are rows that grow, and the state of a task for one user is worked out from both on each
 * request. Submitting goes through the same derived list, so what is shown as writable and what is
 * accepted agree.
 */
import { trainingClassApi as api, type ClassTask } from '../../src/api/classes'
import { dateText, day, idOf, isPast, newId, refuse, serve, table } from '../frame'
import { account, colleagues, diskFile, getFile, textFile, type Person } from '../stores'
import { attendedClass, classId } from './model'

interface HandIn {
  Id: string
  TaskId: string
  userId: number
  TaskContent: string
  FileId: string[]
  time: string
}

/**
 * The number is the deadline in days from today, at 18:00: 4 is still open, -2 has closed.
 */
const TASKS = {
  hazards: ['辨识本岗位的有限空间并列出清单', 4],
  permit: ['填写一份动火作业安全许可证', 11],
  extinguishers: ['检查岗位灭火器并拍照记录', -2],
  reflection: ['事故案例学习心得', -6],
} as const
type TaskKey = keyof typeof TASKS

export const taskId = (key: TaskKey) => idOf('class task', key)
export const handInId = (key: TaskKey) => idOf('hand-in', key)

const tasks = table('ClassTaskId', () =>
  Object.entries(TASKS).map(([key, [Title, daysLeft]]) => ({
    ClassTaskId: taskId(key as TaskKey),
    ClassId: classId('safety'),
    Title,
    EndTime: day(daysLeft, '18:00'),
  })),
)

/**
 * The learner and seven colleagues start with the same text and files, so this task opens with a
 * SubmitCount of 8.
 */
export const handIns = table<HandIn>('Id', () => {
  const done = {
    TaskId: taskId('extinguishers'),
    TaskContent:
      '本岗位共有干粉灭火器 6 具、二氧化碳灭火器 2 具。\n泵房东侧一具压力表指针已进入红区，已报班长更换；其余铅封完好，均在有效期内。',
    FileId: [
      diskFile(new URL('extinguisher.png', import.meta.url), '泵房东侧.png'),
      textFile('灭火器检查记录.txt', '合格 7 具，待更换 1 具'),
    ],
    time: day(-4, '16:20'),
  }
  return [
    { ...done, Id: handInId('extinguishers'), userId: account('learner').UserId },
    ...colleagues()
      .slice(0, 7)
      .map(({ UserId }) => ({ ...done, Id: idOf('hand-in', UserId), userId: UserId })),
  ]
})

/**
 * Membership is checked first through attendedClass, so a user who is not approved gets a refusal
 * instead of a list.
 */
export function tasksOf(user: Person, id: string): ClassTask[] {
  const held = attendedClass(user, id)
  return tasks
    .filter(({ ClassId }) => ClassId === held.ClassId)
    .map((task) => {
      // The count needs the hand-ins of all users, while IsWrite and the StudentTask fields come
      // from the user's own row.
      const all = handIns.filter(({ TaskId }) => TaskId === task.ClassTaskId)
      const own = all.find(({ userId }) => userId === user.UserId)
      return {
        ...task,
        Writeable: !isPast(task.EndTime),
        IsWrite: !!own,
        SubmitCount: all.length,
        StudentTaskId: own?.Id,
        StudentTaskCreateTime: own?.time,
      }
    })
}

serve(api.GetTask, ({ user, data }) => ({ List: tasksOf(user, data.ClassId) }))

serve(api.GetClassTask, ({ user, data }) => {
  // Matching the user as well as the id makes another learner's hand-in come back as null.
  const own = handIns.find(({ Id, userId }) => Id === data.Id && userId === user.UserId)
  return own ? { TaskContent: own.TaskContent, FileId: own.FileId } : null
})

serve(api.AddClassTask, ({ user, data }) => {
  const { ClassId, TaskId, TaskContent, FileId } = data.StudentTask
  const task = tasksOf(user, ClassId).find(({ ClassTaskId }) => ClassTaskId === TaskId)
  // A missing task, a passed deadline and a second submission all end in this one refusal.
  if (!task?.Writeable || task.IsWrite) refuse('该作业当前不能提交')
  // Looking up the files before adding the row means that a failing lookup leaves no hand-in
  // behind.
  for (const id of FileId) getFile(id)
  handIns.add({ Id: newId(), TaskId, userId: user.UserId, TaskContent, FileId, time: dateText() })
})
