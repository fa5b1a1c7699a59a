import { StreamMgr } from '#runtime/StreamMgr';

/** Texts and settings of the last play, saved on the device. */
export class BattleDebugCacheVo {
  player = '';
  enemy = '';
  skillID = '';
  rate = 1;
  replay = false;
}

StreamMgr.register(BattleDebugCacheVo);
