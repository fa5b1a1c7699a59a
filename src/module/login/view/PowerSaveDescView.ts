import { PerformType } from '#core/constant/ClientEnum';
import { reportFacts } from '#core/sdk/reportFacts';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { absence } from '#core/stage/absence';
import { TouchType } from '#engine/input/EventTouch';
import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';

const REFRESH_INTERVAL = 1;

/** A dark screen with a low frame rate while the game plays on by itself. Any touch ends it. */
export class PowerSaveDescView extends BaseView {
  static readonly PowerSaveFrameRate = 10;
  static readonly DefaultFrameRate = 60;

  override skinName = 'powerSave/prefabs/view/powerSaveDescView';
  override isOpaque = true;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({ push_now_lb: Label });

  override updateView(): void {
    const section = reportFacts().roleMap;
    const status = section ? i18n('极速推塔中(第${0}关)...', section) : i18n('欢迎回到游戏...');
    this.ui.push_now_lb.string = status;
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, () => this.close());
    this.timers.every(REFRESH_INTERVAL, this.updateView);
  }

  override onOpenAnimationCompleted(): void {
    clock.frameRate = PowerSaveDescView.PowerSaveFrameRate;
    absence.savesPower = true;
  }

  override removeEvents(): void {
    absence.savesPower = false;
    clock.frameRate = SDKMgr.Ins.getPerformConfig(PerformType.FrameRate, PowerSaveDescView.DefaultFrameRate);
  }
}
