/**
 * The runes that a hero wears in a numbered team. The store of these teams replaces the functions. After changes it
 * dispatches `EHeroEventType.GearUpdate` on the hero store.
 */
export const teamRunes = {
  /** Uuids of the runes by their places. */
  uuids: (_teamId: number, _heroUuid: string): Readonly<Partial<Record<number, string>>> => ({}),
  putDownAll(_teamId: number, _heroUuid: string): void {},
  /** Number of the player's runes of a code that each team could do without. */
  spare: (_code: number): number => Number.POSITIVE_INFINITY,
};
