import { part } from './part';

/** A player's mail settings and pending answers. The letters themselves are in `world/mail.ts`. */
export const mailOf = part('Mail', () => ({
  isWelcomed: false,
  /** Ids of players who can't send him letters or friend requests. */
  blocked: [] as number[],
  /** Letters to neighbours that haven't been answered. */
  awaited: [] as { from: number; dt: number }[],
}));
