/** The guild's war, as the hall needs it. */
interface War {
  /** The guild takes part in it, and has met its foes. */
  isJoined(): boolean;
  /** Asks the server how it stands. */
  ask(): void;
  /** He may take part in it now, and doesn't yet. */
  canEnroll(): boolean;
}

/** What other features bring to the hall. Each puts itself in. */
export const hallGuests: { war: War } = {
  war: { isJoined: () => false, ask: () => {}, canEnroll: () => false },
};
