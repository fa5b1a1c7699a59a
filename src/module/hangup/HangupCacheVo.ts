import { StreamMgr } from '#runtime/StreamMgr';

/** What the device keeps of the adventure for a player. */
export class HangupCacheVo {
  /** The section whose boss was beaten last. */
  passSectionID = 0;
}

StreamMgr.register(HangupCacheVo);
