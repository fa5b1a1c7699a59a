import { part } from './part';

/** What is kept of a player's mail, beside the letters themselves. */
export const own = part('Mail', () => ({
  isWelcomed: false,
  /** Players whose letters don't reach him, and who can't ask to be his friends. */
  blocked: [] as number[],
  /** What neighbours have still to answer. */
  awaited: [] as { from: number; dt: number }[],
}));
