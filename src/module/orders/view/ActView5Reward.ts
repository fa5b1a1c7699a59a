import { HangUpModule } from '#module/hangup/HangUpModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { stageOrder, stageSteps } from '#rules/activities/warOrders';
import { gainsOf } from '../orderGains';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

const GUEST = 41000206;

/** Opens the other side of the pass along the stages. */
export class ActView5Reward extends OrderOfferPanel<undefined> {
  override skinName = 'activity/prefabs/views/ActView5Reward';

  override initRunData(): void {
    this.code = ActivityType.HangUpSystemWarOrder;
  }

  protected override get offer(): OrderOffer | undefined {
    const data = this.act.read(stageOrder)?.data;
    if (!data) return undefined;
    const section = HangUpModule.Ins.challengeInfo?.sectionId ?? data.section;
    return {
      ...gainsOf(stageSteps(data, section), section),
      orderCode: data.orderCode || 1,
      goods: data.rechargeLevel,
      guest: GUEST,
      hasEnd: true,
    };
  }

  /** It always sells. */
  protected override go(): void {}
}
