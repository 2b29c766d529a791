import { table } from '../frame/store'

export interface Company {
  CompanyId: number
  CompanyName: string
  /** 0 at the root. */
  ParentId: number
  /** 1 for the topmost company of a customer. */
  CustomerEnd: number
}

export const ROOT_COMPANY = 100000

const TREE: [id: number, name: string, parent: number][] = [
  [ROOT_COMPANY, '澄江能源集团', 0],
  [100100, '炼油分公司', ROOT_COMPANY],
  [100101, '常减压车间', 100100],
  [100102, '催化裂化车间', 100100],
  [100103, '加氢车间', 100100],
  [100200, '化工分公司', ROOT_COMPANY],
  [100201, '乙烯车间', 100200],
  [100202, '聚丙烯车间', 100200],
  [100300, '储运分公司', ROOT_COMPANY],
  [100301, '油品罐区', 100300],
  [100302, '装卸站', 100300],
  [100400, '检维修中心', ROOT_COMPANY],
  [100401, '机修班', 100400],
  [100402, '电仪班', 100400],
  [100500, '安全环保部', ROOT_COMPANY],
  [100600, '培训中心', ROOT_COMPANY],
]

export const companies = table<Company>('CompanyId', () =>
  TREE.map(([CompanyId, CompanyName, ParentId]) => ({
    CompanyId,
    CompanyName,
    ParentId,
    CustomerEnd: ParentId ? 0 : 1,
  })),
)

/** The company and those above it, up to the root. */
export function companyChain(companyId: number): Company[] {
  const company = companies.byId(companyId)
  return company ? [company, ...companyChain(company.ParentId)] : []
}

export const isWithinCompany = (companyId: number, ancestorId: number) =>
  companyChain(companyId).some(({ CompanyId }) => CompanyId === ancestorId)
