/** The name under which the shared answer pages know the island. */
export const ANSWER_MODULE = 'IslandResourceQuestion'
