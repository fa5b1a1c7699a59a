import { ActivityType } from '#proxy/proto/ActivityProto';
import { stageOrder, stageSteps } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { gainsOf } from '../orderGains';
import { stageReached } from '../progress';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

const SHOWN_HERO = 41000206;

/** Offer of the Stage Pass: what its premium side brings, and its price. */
export class ActView5Reward extends OrderOfferPanel<undefined> {
  override skinName = 'activity/prefabs/views/ActView5Reward';

  override initRunData(): void {
    this.code = ActivityType.HangUpSystemWarOrder;
  }

  protected override get offer(): OrderOffer | undefined {
    const data = this.act.read(stageOrder)?.data;
    if (!data) return undefined;
    const section = stageReached(data);
    return {
      ...gainsOf(stageSteps(data, section), section),
      orderCode: data.orderCode || 1,
      goods: data.rechargeLevel,
      character: SHOWN_HERO,
      hasEnd: true,
      isBought: data.isPurchase,
    };
  }

  protected override get titleTip(): string {
    return i18n('解锁${0}全部内容', i18n('通关战令'));
  }

  /** Not used, because this panel is never an invitation. */
  protected override go(): void {}
}
