import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';

/**
 * Restarts the client to apply another language, as texts are already set and drawn everywhere. On a device that can't
 * save data, that would lose the player's account, so only the game restarts there.
 */
export function beginAnew(): void {
  if (SettingModule.Ins.saveCacheData()) SDKMgr.Ins.sdk.restart();
  else GameMgr.Ins.restart();
}
