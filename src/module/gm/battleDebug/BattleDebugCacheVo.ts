import { StreamMgr } from '#runtime/StreamMgr';

/** What was played last. */
export class BattleDebugCacheVo {
  player = '';
  enemy = '';
  skillID = '';
  rate = 1;
  replay = false;
}

StreamMgr.register(BattleDebugCacheVo);
