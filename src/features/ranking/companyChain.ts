import type { Company } from '@/api/people'

const LONGEST = 3

/** A company and up to two above it, the highest first. A failed lookup ends the chain where it is. */
export async function companyChain(companyId: number, lookUp: (id: number) => Promise<Company | undefined>) {
  const chain: Company[] = []
  let next: number | undefined = companyId
  while (next && chain.length < LONGEST) {
    const company: Company | undefined = await lookUp(next).catch(() => undefined)
    if (!company) break
    chain.unshift(company)
    next = company.CustomerEnd ? undefined : company.ParentId
  }
  return chain
}
