import { StreamMgr } from '#runtime/StreamMgr';

/** Texts and settings of the scene, if the device has saved any. */
export class BattleAIDebugCacheVo {
  codes = '';
  passID = '';
  rate = 1;
  replay = false;
}

StreamMgr.register(BattleAIDebugCacheVo);
