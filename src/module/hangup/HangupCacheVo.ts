import { StreamMgr } from '#runtime/StreamMgr';

/** Data of the adventure that the device saves for each player. */
export class HangupCacheVo {
  /** The section whose boss was beaten last. */
  passSectionID = 0;
}

StreamMgr.register(HangupCacheVo);
