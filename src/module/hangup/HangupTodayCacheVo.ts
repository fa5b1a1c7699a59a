import { StreamMgr } from '#runtime/StreamMgr';

/** What the device keeps of the adventure for a player's day. */
export class HangupTodayCacheVo {
  /** He has looked at the friends who help. */
  offlineFriendShow = false;
}

StreamMgr.register(HangupTodayCacheVo);
