import { constNumber } from '#config/constants';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { GameButton } from '#extension/game/GameButton';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { MsgUtils } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { MIN_CLAIM_TIME } from '#rules/growth/earnings';
import { i18n } from '#runtime/i18n';
import { earningsRequests } from '../../earningsRequests';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { offersLeft } from '../../offlineTimeSale';
import { HangupBuyOfflineTimeView, HangupOfflineAddFriendView } from '../../views';
import { AdvertOffer } from './AdvertOffer';
import { EarningTicks } from './EarningTicks';

/** Key of the setting whether the player wants a notification when the earnings reach their limit. */
const SUBSCRIPTION = 'HangupSubscript';
const DOT_POSITION = { x: 30, y: 30 };

const isOn = (type: PerformType, fallback: number) => SDKMgr.Ins.getPerformConfig(type, fallback) === 1;

/** Shows the earnings since the last claim, and the time until they reach their limit. */
export class HangupOfflineRewardView extends BasePanel {
  override skinName = 'hangup/prefabs/view/hangupOfflineRewardView';
  private readonly ui = this.parts({
    countdownLb: Label,
    potBar: ProgressBar,
    lb_curTime: Label,
    btn_buyTime: GameButton,
    btn_firendAdd: GameButton,
    ScrollView_reward: ScrollerListComponent,
    toggle_subscript: Toggle,
    blueButton: GameButton,
    btn_ad_box: Node,
  });
  private readonly advert = new AdvertOffer();
  private readonly ticks = new EarningTicks();

  override init(): void {
    this.advert.init(this.ui.btn_ad_box);
  }

  override initRunData(): void {
    const { toggle_subscript, btn_firendAdd, ScrollView_reward } = this.ui;
    ScrollView_reward.setData([]);
    const saved = UserCacheMgr.Ins.getData<boolean[]>(SUBSCRIPTION)?.[0];
    if (saved === undefined) UserCacheMgr.Ins.saveData(SUBSCRIPTION, [true]);
    toggle_subscript.isChecked = saved ?? true;
    toggle_subscript.node.active = this.maySubscribe;
    btn_firendAdd.node.active = isOn(PerformType.HangupFriendAdd, 1);
    this.ticks.reset();
    earningsRequests.refresh();
  }

  /** Shows the known earnings at once. The server's reply updates them. */
  override updateView(): void {
    this.draw(true);
  }

  override addEvents(): void {
    const { blueButton, btn_buyTime, btn_firendAdd, toggle_subscript } = this.ui;
    this.hear(HangUpModule.Ins, HangUpModuleEventType.InfoUpdate, () => this.draw(false));
    this.onTap(blueButton, this.onClaim);
    this.onTap(btn_buyTime, () => UIMgr.Ins.open(HangupBuyOfflineTimeView, UILayerType.View));
    this.onTap(btn_firendAdd, this.onFriends);
    this.hear(toggle_subscript.node, ToggleEvent.Toggled, ({ isChecked }) =>
      UserCacheMgr.Ins.saveData(SUBSCRIPTION, [isChecked]),
    );
    if (isOn(PerformType.AdvFunction, 0)) this.advert.show();
    else this.advert.hide();
    this.timers.every(1, this.onSecond);
  }

  override removeEvents(): void {
    this.advert.hide();
  }

  private draw(isLoading: boolean): void {
    const rewards = HangUpModule.Ins.hangupInfo?.hangUpRewards ?? [];
    this.ui.ScrollView_reward.setData(rewards, { keepPlace: true, isLoading });
    this.updateFriendDot();
    this.onSecond();
  }

  private get maySubscribe(): boolean {
    return Boolean(SDKMgr.Ins.getPerformConfig<unknown>(PerformType.SubscribeMessage, false));
  }

  /** Seconds since the last claim. */
  private get passed(): number {
    const start = HangUpModule.Ins.hangupInfo?.hangUpLGDt;
    return start ? TimerManager.getServerTime() - start : 0;
  }

  private onSecond(): void {
    const { ui, passed } = this;
    const limit = HangUpModule.Ins.hangupInfo?.hangUpLimit ?? 0;
    ui.countdownLb.string = TimerManager.getFormatBySecond1(Math.min(passed, limit));
    ui.lb_curTime.string = TimerManager.getFormatBySecond1(limit - passed);
    ui.potBar.progress = limit > 0 ? Math.min(1, Math.max(0, passed / limit)) : 0;
    // The sale may begin or end while the screen is open.
    ui.btn_buyTime.node.active = offersLeft().length > 0;
    if (isOn(PerformType.AdvFunction, 0)) this.advert.updateView();
    if (this.ticks.hasGrown(passed)) earningsRequests.refresh();
  }

  private updateFriendDot(): void {
    const { node } = this.ui.btn_firendAdd;
    const friends = HangUpModule.Ins.hangupInfo?.hangUpInviteList;
    const isShort = (friends?.length ?? 0) < constNumber('HangUpInviteMaxNum');
    if (!friends || (isShort && !HangUpModule.Ins.isOfflineFriendViewShowed())) {
      NoticeMgr.Ins.addNoticeImg(node, DOT_POSITION);
    } else NoticeMgr.Ins.removeNoticeImg(node);
  }

  private onClaim(): void {
    if (this.passed < MIN_CLAIM_TIME) {
      MsgUtils.addMidMsg(i18n('挂机时长少于1分钟无法领取'));
      return;
    }
    earningsRequests.claim();
    this.close();
    const wantsNotification = this.maySubscribe && this.ui.toggle_subscript.isChecked;
    if (wantsNotification) SDKMgr.Ins.sdk.cmd({ type: 'SubscribeMessage' });
  }

  private onFriends(): void {
    HangUpModule.Ins.setOfflineFriendViewShowed();
    NoticeMgr.Ins.removeNoticeImg(this.ui.btn_firendAdd.node);
    UIMgr.Ins.open(HangupOfflineAddFriendView, UILayerType.View);
  }
}
