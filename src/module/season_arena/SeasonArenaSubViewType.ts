/** Pages of the arenas' screen, by the indices of its tabs. */
export enum SeasonArenaSubViewType {
  LocalArena = 0,
  ServerArena = 1,
}
