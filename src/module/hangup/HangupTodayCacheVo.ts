import { StreamMgr } from '#runtime/StreamMgr';

/** Data of the adventure that the device saves for each player until the end of the day. */
export class HangupTodayCacheVo {
  /** Whether the player has opened the list of friends who help. */
  offlineFriendShow = false;
}

StreamMgr.register(HangupTodayCacheVo);
