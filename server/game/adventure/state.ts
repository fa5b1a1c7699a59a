import type { Pot } from '#rules/growth/earnings';
import { part } from '../part';

/** What the server keeps of each adventure. Times are in server seconds. */
export const own = part('HangUpSystem', ({ createDt }) => ({
  section: 1,
  /** Within the section, from 1. */
  round: 1,
  /** The best section passed; 0: none yet. */
  record: 0,
  /** Rounds of the stage after it whose coins have been paid. */
  paidRounds: 0,
  /** The section whose cup was claimed last. */
  claimed: 0,

  /** Counts the battles, for their names. */
  battles: 0,
  /** Those that were offered for the present round: one of them may be won, once. */
  offered: [] as string[],
  /** What is left of heroes since the section began, as a share of their lives, by their codes. */
  lives: {} as Record<number, number>,
  /** Until then the team's battles are settled. */
  foughtDt: createDt,

  /** The earnings run from here, and are counted until there. */
  since: createDt,
  counted: createDt,
  pot: {} as Pot,
  /** Seconds that were bought: so much longer the pot fills, and the team fights on alone. */
  room: 0,
  /** The last claim by advertisement, and how many there were on that day. */
  adDt: 0,
  adTimes: 0,
  /** Players who have come by this one's invitation. */
  guests: [] as number[],

  torch: { code: 0, startDt: 0, endDt: 0 },
  /** While the player looks elsewhere the torch doesn't burn down; 0: it burns. */
  torchRests: 0,
}));
