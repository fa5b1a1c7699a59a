import { StreamMgr } from '#runtime/StreamMgr';
import type { BattleReport } from './AdventureLoop';

/** Data of the adventure that the device saves for each player. */
export class HangupCacheVo {
  /** The section whose boss was beaten last. */
  passSectionID = 0;
  /** The report of a victory that the server hasn't answered. */
  victory: BattleReport | undefined = undefined;
}

StreamMgr.register(HangupCacheVo);
