/** What the guild's hall needs from the guild war. */
interface War {
  /** The guild takes part, and the rounds have begun. */
  isJoined(): boolean;
  /** Requests the war's state from the server. */
  ask(): void;
  /** The player can sign up now and hasn't yet. */
  canEnroll(): boolean;
}

/** What other features provide to the guild's hall. Each registers itself here. */
export const hallGuests: { war: War } = {
  war: { isJoined: () => false, ask: () => {}, canEnroll: () => false },
};
