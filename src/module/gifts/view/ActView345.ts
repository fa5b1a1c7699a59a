import { BTN_COLOR } from '#core/constant/gameCodes';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { HangUpView } from '#module/hangup/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { firstPack, firstPackDays } from '#rules/activities/firstPack';
import { i18n } from '#runtime/i18n';
import type { FirstPackDay } from '../items/ActView345Comp';
import { buyGift, priceWords } from '../selling';
import { ActView2 } from '../views';

/** Hero to show if the pack has none. */
const DEFAULT_HERO = 41000101;
/** The pack's number in an order. */
const PACK_CODE = 1;

/** Key that is saved once this player has seen the Thank-You Packs. */
const SEEN_KEY = 'ActView345';

/** Opens the Thank-You Packs as soon as nothing else is open, once for each player. */
function queueNextPacks(): void {
  const activityCode = ActivityType.CareerGift;
  const data = () => {
    if (UserCacheMgr.Ins.getData(SEEN_KEY) || !ActivityModule.Ins.isOpen(activityCode)) return undefined;
    UserCacheMgr.Ins.saveData(SEEN_KEY, { isOpenActView2: true });
    return { activityCode };
  };
  if (!UserCacheMgr.Ins.getData(SEEN_KEY))
    MomentMgr.Ins.show(ActView2, { rank: MomentRank.Offer, over: HangUpView, data });
}

/** First Pack: one purchase with rewards on each of three days. The Thank-You Packs follow after it. */
export class ActView345 extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActView345';
  private readonly ui = this.parts({
    heroDynamicModel: HeroDynamicModel,
    dayList: ListView,
    buyBtn: CommonButtonComponent,
  });

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { part, ui } = this;
    if (!part) {
      this.log('没有活动数据,code:', this.code);
      return;
    }
    const days = this.getRewardsList();
    const things = days.flatMap(({ rewards }) => rewards);
    const [, hero = DEFAULT_HERO] = things.find(([type]) => type === EntityType.EEntityTypeHero) ?? [];
    ui.heroDynamicModel.code = hero;
    ui.dayList.setData(days);
    const { lDt } = part.data;
    ui.buyBtn.string = lDt ? i18n('已购买') : priceWords(this.act, part.config.goods);
    ui.buyBtn.color = lDt ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.buyBtn, this.onTouchBuyHandler);
    this.hear(CommonModule.Ins, CommonModuleEventType.CloseCommonRewardView, () => {
      if (this.isDone) this.openNextPacks();
      else this.updateView();
    });
  }

  override onClose(): void {
    super.onClose();
    if (this.part?.data.lDt) queueNextPacks();
  }

  /** Replaces the panel by the Thank-You Packs when all rewards are claimed. */
  private openNextPacks(): void {
    UserCacheMgr.Ins.saveData(SEEN_KEY, { isOpenActView2: true });
    this.close();
    if (ActivityModule.Ins.isOpen(ActivityType.CareerGift))
      ActivityModule.Ins.openViewByCode(ActivityType.CareerGift);
  }

  private get part() {
    return this.act.read(firstPack);
  }

  private get isDone(): boolean {
    const days = this.getRewardsList();
    return days.length > 0 && days.every(({ isReceive }) => isReceive);
  }

  private getRewardsList(): FirstPackDay[] {
    const { part, code } = this;
    if (!part) return [];
    return firstPackDays(part.config, part.data, TimerManager.getServerTime()).map(
      ({ day, rewards, isClaimed, isOpen }) => ({
        day,
        rewards,
        isReceive: isClaimed,
        isCanReceive: isOpen,
        code,
      }),
    );
  }

  private onTouchBuyHandler(): void {
    const { part } = this;
    if (part?.data.lDt) PopMgr.Ins.show(i18n('已购买'));
    else if (part) {
      const rewards = part.config.days.map(({ day, gifts }) => [day, gifts]);
      buyGift(this.act, part.config.goods, PACK_CODE, rewards);
    }
  }
}
