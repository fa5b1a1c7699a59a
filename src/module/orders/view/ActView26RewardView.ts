import { JumpMgr } from '#framework/service/JumpMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { currentOrder, floorOrder, floorSteps } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { allPaid } from '../orderGains';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

const SHOWN_HERO = 41000301;

/** Offer of the Tower Pass. If opened with any parameters, it is an invitation whose button leads to the tower. */
export class ActView26RewardView extends OrderOfferPanel<ActivityOpenData | undefined> {
  override skinName = 'activity/prefabs/views/ActView26RewardView';

  override initRunData(params?: ActivityOpenData): void {
    this.code = ActivityType.ChampionWarOrder;
    this.isGo = params !== undefined;
  }

  protected override get offer(): OrderOffer | undefined {
    const part = this.act.read(floorOrder);
    if (!part) return undefined;
    const { config, data } = part;
    const later = allPaid(floorSteps(currentOrder(config, data.orderCode), data, 0));
    return {
      now: [],
      later,
      note: i18n('荣耀之塔 达到指定层数可领取'),
      orderCode: data.orderCode || 1,
      goods: data.rechargeLevel,
      character: SHOWN_HERO,
      hasEnd: false,
      isBought: data.isPurchase,
    };
  }

  protected override get titleTip(): string {
    return i18n('解锁荣耀契约全部内容');
  }

  protected override go(): void {
    JumpMgr.Ins.jumpTo(Feature.Champion);
    // Opened after the tower, so that it lies above it.
    TimeMgr.Ins.callFew(() => ActivityModule.Ins.openViewByCode(ActivityType.ChampionWarOrder));
  }
}
