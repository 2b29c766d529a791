import { DEMO_PASSWORD } from '../frame/environment'
import { table } from '../frame/store'
import { companies } from './companies'
import { ALL_MODULES, FEW_MODULES } from './modules'
import { portrait } from './pictures'

/** The capitalised fields go on the wire as they are; the others stay on the server. */
export interface Person {
  UserId: number
  Username: string
  Realname: string
  Sex: 'Male' | 'Female'
  CompanyId: number
  /** File ids, or empty. */
  Portrait: string
  Photo: string
  position: string
  /** Empty when not bound. */
  phone: string
  email: string
  password: string
  modules: number[]
  /** What the start-up chain will ask of this person. */
  pending: { agreements: boolean; twoStep: boolean; passwordChange: boolean }
}

export const ACCOUNTS = {
  learner: 'every module, no pending checks',
  learner2: 'a second learner, to play against',
  expert: 'answers the questions put to experts',
  limited: 'few modules',
  newcomer: 'agreements, two-step login and a password change are pending',
}

export type Account = keyof typeof ACCOUNTS

type Entry = [username: string, name: string, sex: Person['Sex'], company: number, position: string]

const STAFF: Entry[] = [
  ['learner', '张明远', 'Male', 100101, '外操'],
  ['learner2', '李思雨', 'Female', 100101, '内操'],
  ['expert', '王建国', 'Male', 100500, '安全总监'],
  ['limited', '赵小川', 'Male', 100302, '装卸工'],
  ['newcomer', '陈一诺', 'Female', 100201, '见习操作工'],
  ['liuhaitao', '刘海涛', 'Male', 100101, '班长'],
  ['zhouxiaomin', '周晓敏', 'Female', 100101, '工艺员'],
  ['wuzhiqiang', '吴志强', 'Male', 100101, '外操'],
  ['sunli', '孙丽', 'Female', 100101, '内操'],
  ['zhengkai', '郑凯', 'Male', 100101, '设备员'],
  ['huangwenjing', '黄文静', 'Female', 100102, '内操'],
  ['xuhaoran', '徐浩然', 'Male', 100102, '班长'],
  ['majun', '马骏', 'Male', 100102, '外操'],
  ['zhuyating', '朱雅婷', 'Female', 100102, '安全员'],
  ['hubin', '胡斌', 'Male', 100103, '工艺员'],
  ['guojiaqi', '郭佳琪', 'Female', 100103, '内操'],
  ['hezhenyu', '何振宇', 'Male', 100103, '外操'],
  ['gaofeng', '高峰', 'Male', 100201, '车间主任'],
  ['linxiaotong', '林晓彤', 'Female', 100201, '化验员'],
  ['luoyongkang', '罗永康', 'Male', 100201, '外操'],
  ['liangshuang', '梁爽', 'Female', 100202, '内操'],
  ['songzihao', '宋子豪', 'Male', 100202, '班长'],
  ['tangxinyi', '唐欣怡', 'Female', 100202, '化验员'],
  ['hanlei', '韩磊', 'Male', 100301, '计量员'],
  ['fengyuxin', '冯雨欣', 'Female', 100301, '安全员'],
  ['dongliwei', '董立伟', 'Male', 100302, '班长'],
  ['xiaojianfeng', '萧剑锋', 'Male', 100401, '钳工技师'],
  ['chengdawei', '程大伟', 'Male', 100401, '焊工'],
  ['caoyang', '曹阳', 'Male', 100402, '电工技师'],
  ['yuanmengjie', '袁梦洁', 'Female', 100402, '仪表工'],
  ['dengguohua', '邓国华', 'Male', 100500, '消防工程师'],
  ['xuhuifang', '许慧芳', 'Female', 100500, '职业卫生师'],
  ['ouyangjing', '欧阳静', 'Female', 100600, '培训主管'],
  ['shenwenbo', '沈文博', 'Male', 100600, '高级讲师'],
  ['pengxiulan', '彭秀兰', 'Female', 100600, '班主任'],
]

function hire([Username, Realname, Sex, CompanyId, position]: Entry, index: number): Person {
  const isNew = Username === 'newcomer'
  return {
    UserId: 1001 + index,
    Username,
    Realname,
    Sex,
    CompanyId,
    Portrait: portrait(Sex, index),
    Photo: '',
    position,
    phone: `1380000${1001 + index}`,
    email: `${Username}@example.com`,
    password: DEMO_PASSWORD,
    modules: [...(Username === 'limited' ? FEW_MODULES : ALL_MODULES)],
    pending: { agreements: isNew, twoStep: isNew, passwordChange: isNew },
  }
}

export const people = table<Person>('UserId', () => STAFF.map(hire))

export const account = (name: Account) =>
  people.get(1001 + STAFF.findIndex(([username]) => username === name))

/** Everyone but the five accounts: authors, classmates and rivals for seeds. */
export const colleagues = () => people.filter(({ Username }) => !(Username in ACCOUNTS))

/** What anyone may know of a person. */
export function showPerson({ UserId, Username, Realname, CompanyId, Portrait, Photo }: Person) {
  const { CompanyName } = companies.get(CompanyId)
  return { UserId, Username, Realname, CompanyId, CompanyName, Portrait, Photo }
}
