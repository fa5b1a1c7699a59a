import { StreamMgr } from '#runtime/StreamMgr';

/** What the device may hold for the scene. */
export class BattleAIDebugCacheVo {
  codes = '';
  passID = '';
  rate = 1;
  replay = false;
}

StreamMgr.register(BattleAIDebugCacheVo);
