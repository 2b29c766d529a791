import { getMyPositionTemplate } from '../requests'

/** The user's matrices whose equipment or position name holds the text. They all come in one reply. */
export async function findMatrices(searchText = '') {
  const wanted = searchText.toLowerCase()
  const { List } = await getMyPositionTemplate({})
  const found = (List ?? []).filter(({ EquipmentName, PositionName }) =>
    [EquipmentName, PositionName].some((name) => (name ?? '').toLowerCase().includes(wanted)),
  )
  return { List: found, TotalCount: found.length }
}
