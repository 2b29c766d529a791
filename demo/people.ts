import { companyShowApi, peopleShowApi } from '../src/api/people'
import { serve } from './frame'
import { companies, people, showPerson } from './stores'

const among = (ids: number[], id: number) => ids.map(Number).includes(id)

serve(peopleShowApi.GetShowInfoList, ({ data }) => ({
  List: people.filter(({ UserId }) => among(data.List, UserId)).map(showPerson),
}))

serve(companyShowApi.GetShowListInfo, ({ data }) => ({
  List: companies.filter(({ CompanyId }) => among(data.List, CompanyId)),
}))

serve(companyShowApi.GetShowInfo, ({ data }) => ({ Company: companies.byId(data.CompanyId) }))
