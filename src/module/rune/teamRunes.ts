/**
 * The runes that a hero wears in a numbered team. The store of these teams replaces the functions. After changes it
 * dispatches `EHeroEventType.GearUpdate` on the hero store.
 */
export const teamRunes = {
  /** Uuids of the runes by their places. */
  uuids: (_teamId: number, _heroUuid: string): Readonly<Partial<Record<number, string>>> => ({}),
  putDownAll(_teamId: number, _heroUuid: string): void {},
  /** Uuids of the runes that the members of each team wear. */
  byTeam: (): readonly (readonly string[])[] => [],
  reload(): void {},
};
