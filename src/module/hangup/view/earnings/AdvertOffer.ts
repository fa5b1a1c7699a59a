import { constNumber } from '#config/constants';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { SubView } from '#framework/view/base/SubView';
import { MsgUtils } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { AdvertEarnings } from '../../AdvertEarnings';
import { HangUpModule } from '../../HangUpModule';

const HOUR = 3600;

/** Offers some hours of earnings at once for watching an advertisement. */
export class AdvertOffer extends SubView {
  private readonly ui = this.parts({
    btn_ad: CommonButtonComponent,
    btn_adv_label: Label,
    lb_ad1: Label,
    adWait: Node,
    lb_ad2: Label,
  });

  override addEvents(): void {
    this.onTap(this.ui.btn_ad, this.onWatch);
  }

  /** Called every second. */
  override updateView(): void {
    const { ui, wait } = this;
    const maxTimes = constNumber('ADHangUpRewardTotalTimes');
    ui.lb_ad1.string = i18n`立刻领取${Math.floor(constNumber('ADHangUpRewardTime') / HOUR)}小时收益`;
    ui.btn_adv_label.string = i18n`次数(${Math.max(0, maxTimes - this.watched)}/${maxTimes})`;
    ui.btn_ad.isGrey = wait > 0;
    ui.adWait.opacity = wait > 0 ? 255 : 0;
    ui.lb_ad2.string = wait > 0 ? TimerManager.getFormatBySecond3(wait) + i18n('后可继续观看') : '';
  }

  private get watched(): number {
    return HangUpModule.Ins.hangupInfo?.hangUpADTimes ?? 0;
  }

  /** Seconds until the next advertisement can be watched. */
  private get wait(): number {
    const last = HangUpModule.Ins.hangupInfo?.hangUpADDt ?? 0;
    return last + constNumber('ADHangUpRewardSpaceTime') - TimerManager.getServerTime();
  }

  private onWatch(): void {
    if (this.wait > 0 || AdvertEarnings.Ins.isClaiming) MsgUtils.addMidMsg(i18n('正在冷却中，请稍后'));
    else if (this.watched >= constNumber('ADHangUpRewardTotalTimes'))
      MsgUtils.addMidMsg(i18n('今日次数已用完'));
    else AdvertEarnings.Ins.watch();
  }
}
