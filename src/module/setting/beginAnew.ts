import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from './SettingModule';

/**
 * For another language: words stand everywhere by now, drawn ones too, so the client begins anew. A device that keeps
 * nothing would forget the player with it, so there only the game does.
 */
export function beginAnew(): void {
  if (SettingModule.Ins.saveCacheData()) SDKMgr.Ins.sdk.restart();
  else GameMgr.Ins.restart();
}
