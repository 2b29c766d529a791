/*
 * Looks up people and companies for display, by a list of ids, by a single id or as a tree,
 * straight from the shared tables.
 */
import { type CompanyTreeNode, companyShowApi, peopleShowApi } from '../src/api/people'
import { serve } from './frame'
import { companies, people, showPerson } from './stores'

/**
 * The conversion lets ids that arrive as strings match as well: "7" finds 7.
 */
const among = (ids: number[], id: number) => ids.map(Number).includes(id)

serve(peopleShowApi.GetShowInfoList, ({ data }) => ({
  List: people.filter(({ UserId }) => among(data.List, UserId)).map(showPerson),
}))

serve(companyShowApi.GetShowListInfo, ({ data }) => ({
  List: companies.filter(({ CompanyId }) => among(data.List, CompanyId)),
}))

serve(companyShowApi.GetShowInfo, ({ data }) => ({ Company: companies.byId(data.CompanyId) }))

/**
 * Calls itself for each company's children and ends at those without any, whose Children is empty.
 */
const companiesBelow = (parentId: number): CompanyTreeNode[] =>
  companies
    .filter(({ ParentId }) => ParentId === parentId)
    .map(({ CompanyId: Id, CompanyName: Name, ParentId }) => ({
      Id,
      Name,
      ParentId,
      Children: companiesBelow(Id),
    }))

// Top companies are those with ParentId 0.
serve(companyShowApi.GetTreeNodes, () => ({ List: companiesBelow(0) }))
