/**
 * The runes that a hero wears in a numbered team. The store of these teams puts its answers in, and tells of changes by
 * `EHeroEventType.GearUpdate` of the hero store.
 */
export const teamRunes = {
  /** Place to rune. */
  uuids: (_teamId: number, _heroUuid: string): Readonly<Partial<Record<number, string>>> => ({}),
  putDownAll(_teamId: number, _heroUuid: string): void {},
};
