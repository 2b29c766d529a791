import type { Company } from '@/api/people'

/**
 * 0: the company itself. 1: the chain up to the root. 2: the chain below the customer's top company.
 * 3: the chain up to that top company, at most `limit` names. 4: the parent.
 */
export type ParentShowType = 0 | 1 | 2 | 3 | 4

const isTop = (company: Company) => company.CustomerEnd === 1

function isComplete(type: ParentShowType, chain: Company[], limit: number) {
  if (type === 1) return false
  if (type === 2) return chain.some(isTop)
  if (type === 3) return chain.some(isTop) || chain.length >= limit
  return type !== 4 || chain.length > 1
}

function shownOf(type: ParentShowType, chain: Company[]) {
  if (type === 2) return chain.filter((company, index) => index === 0 || !isTop(company))
  if (type === 4) return chain[0]?.ParentId ? chain.slice(1) : chain
  return chain
}

/** The names to show, lowest company first. A failed lookup ends the walk with what is known. */
export async function companyPath(
  companyId: number,
  { type, limit }: { type: ParentShowType; limit: number },
  lookUp: (id: number) => Promise<Company>,
): Promise<string[]> {
  const chain: Company[] = []
  let id: number | undefined = companyId
  while (id && !chain.some((company) => company.CompanyId === id)) {
    const company: Company | undefined = await lookUp(id).catch(() => undefined)
    if (!company) break
    chain.push(company)
    if (isComplete(type, chain, limit)) break
    id = company.ParentId
  }
  return shownOf(type, chain).map((company) => company.CompanyName)
}
