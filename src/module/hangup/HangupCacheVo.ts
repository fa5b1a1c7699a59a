import { StreamMgr } from '#runtime/StreamMgr';
import type { AwayWins } from './awayWins';

/** Data of the adventure that the device saves for each player. */
export class HangupCacheVo {
  /** The section whose boss was beaten last. */
  passSectionID = 0;
  /** Wins of an absence, until the player has closed the panel that tells of them. */
  untold: AwayWins | undefined;
}

StreamMgr.register(HangupCacheVo);
