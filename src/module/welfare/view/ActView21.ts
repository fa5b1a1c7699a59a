import { BTN_COLOR } from '#core/constant/gameCodes';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { MsgUtils } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonRewardView } from '#module/common/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { BindPhonePanel } from '#module/player/views';
import { phoneGift } from '#rules/activities/phoneGift';
import { i18n } from '#runtime/i18n';
import { ActView21Kefu } from '../views';

/** For Members: a gift for players who have bound a phone. Others are led to the panel for that. */
export class ActView21 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView21';
  private readonly ui = this.parts({ rewardList: ListView, buyBtn: CommonButtonComponent });
  private gift = 0;
  private isTaken = false;
  /** Whether the gift was claimed. The panel of the assistants opens after its gains have closed. */
  private hasClaimed = false;

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const part = this.act.read(phoneGift);
    if (!part) return;
    const { code, gifts } = part.config.gift;
    this.gift = code;
    this.isTaken = part.data.targeted.includes(code);
    this.ui.rewardList.setData(gifts);
    const { buyBtn } = this.ui;
    buyBtn.color = this.isTaken ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    // The space at the end gives this text another translation than the same one for the pets' payday.
    const words = PlayerModule.Ins.hasBindPhone ? '领取奖励 ' : '前往认证';
    buyBtn.string = i18n(this.isTaken ? '已领取' : words);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.buyBtn, this.handleTap);
    this.hear(PlayerModule.Ins, PlayerModuleEventType.BindPhoneStatusUpdate, () => this.updateView());
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.openAssistants();
    });
  }

  /** Only the new data, which arrive after the reply, say that the gift was given. */
  override onDataUpdate(code: number): void {
    super.onDataUpdate(code);
    if (!UIMgr.Ins.isOpen(CommonRewardView)) this.openAssistants();
  }

  override removeEvents(): void {
    super.removeEvents();
    this.hasClaimed = false;
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    super.commonOperationHandle(asked, reply);
    if (asked[0]?.code === this.code) this.hasClaimed = PlayerModule.Ins.hasBindPhone;
  }

  private openAssistants(): void {
    if (!this.hasClaimed || !this.isTaken) return;
    this.hasClaimed = false;
    UIMgr.Ins.open(ActView21Kefu, UILayerType.View);
  }

  private handleTap(): void {
    if (this.isTaken) MsgUtils.addMidMsg(i18n('已领取'));
    else if (PlayerModule.Ins.hasBindPhone) this.act.claim({ code: this.gift, num: 1 });
    else UIMgr.Ins.open(BindPhonePanel, UILayerType.View);
  }
}
