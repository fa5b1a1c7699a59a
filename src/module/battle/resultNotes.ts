/** What the modes tell in the results of their battles. Each puts its own in; without them nothing more is shown. */
export const resultNotes = {
  /** By battle type: how many points the last battle has brought, or cost, oneself and the opponent. */
  points: {} as Partial<Record<number, () => { grade: number; tGrade: number } | undefined>>,
  /** The levels from which the attacker and the defender of the last qualifying battle came. */
  levels: (): readonly [attacker: string, defender: string] | undefined => undefined,
};
