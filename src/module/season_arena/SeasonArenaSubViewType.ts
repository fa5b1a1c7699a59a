/** The pages of the arenas' screen, which are its tabs, too. */
export enum SeasonArenaSubViewType {
  LocalArena = 0,
  ServerArena = 1,
}
