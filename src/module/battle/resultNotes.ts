/** What modes add to the results of their battles. Each mode sets its own function. */
export const resultNotes = {
  /** By battle type: points that the player and the opponent won or lost in the last battle. */
  points: {} as Partial<Record<number, () => { grade: number; tGrade: number } | undefined>>,
  /** Ladder levels that the attacker and the defender had before the last qualifying battle. */
  levels: (): readonly [attacker: string, defender: string] | undefined => undefined,
};
