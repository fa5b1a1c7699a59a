import type { Feature } from '#proxy/proto/CommonProto';
import type { Pot } from '#rules/growth/earnings';
import { openingStage } from '#rules/growth/openings';
import { type Owner, part } from '../part';

/** A player's adventure. Times are server time in seconds. */
export const adventureOf = part('HangUpSystem', ({ createDt }) => ({
  section: 1,
  /** Current round of the section, from 1. */
  round: 1,
  /** Highest section passed; 0 for none. */
  record: 0,
  /** Number of rounds in the section after `record` whose coins have been paid. */
  paidRounds: 0,
  /** Last section whose reward cup was claimed. */
  claimed: 0,

  /** Number of battles offered, for their ids. */
  battles: 0,
  /** Ids of the battles offered for the current round. One victory counts. */
  offered: [] as string[],
  /** A boss to which the team has lost during an absence, with the ids of the boss's battles from before it. */
  missedBoss: { stage: 0, offered: [] as string[] },
  /** Remaining share of life by hero code, for heroes wounded in this section. */
  lives: {} as Record<number, number>,
  /** Time up to which the team's battles are settled. */
  foughtDt: createDt,

  /** When the pot was last emptied. */
  since: createDt,
  /** Time up to which earnings are in the pot. */
  counted: createDt,
  pot: {} as Pot,
  /** Bought seconds that extend how long the pot fills and the team fights during an absence. */
  room: 0,
  /** When the last reward for an advertisement was claimed. */
  adDt: 0,
  /** Ids of players who have come by this player's invitation. */
  guests: [] as number[],

  torch: { code: 0, startDt: 0, endDt: 0 },
  /** When the torch was paused because the player left the screen; 0 while it burns. */
  torchRests: 0,
}));

/** Whether a player has passed the stage that opens a feature. */
export const hasOpened = (who: Owner, feature: Feature): boolean =>
  adventureOf(who).record >= openingStage(feature);
