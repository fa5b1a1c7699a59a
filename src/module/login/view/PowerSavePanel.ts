import { GameMgr } from '#core/manager/GameMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { engine } from '#engine/Engine';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PowerSaveDescView } from '../views';

/** An invisible view that opens the power-save screen after the idle time from the settings. */
export class PowerSavePanel extends BaseView {
  override skinName = 'powerSave/prefabs/view/powerSavePanel';
  override isBlockInputEvents = false;
  override isPlayDefaultCloseSound = false;
  /** Seconds since the last touch. Time in the background doesn't count. */
  private idleTime = 0;
  private stopWatching: (() => void) | undefined;

  override addEvents(): void {
    this.idleTime = 0;
    this.timers.every(1, this.onSecond);
    this.stopWatching = engine.touches.watchAll(() => {
      this.idleTime = 0;
    });
  }

  override removeEvents(): void {
    this.stopWatching?.();
  }

  private onSecond(): void {
    this.idleTime++;
    if (this.idleTime < SettingModule.Ins.powerSaveIdleTime || !GameMgr.Ins.inGame) return;
    // The screen says that the game plays on, and would cover why it doesn't: the account has logged in elsewhere.
    if (!SocketMgr.Ins.isConnecting()) return;
    this.idleTime = 0;
    if (!UIMgr.Ins.isOpen(PowerSaveDescView)) UIMgr.Ins.open(PowerSaveDescView, UILayerType.Post);
  }
}
