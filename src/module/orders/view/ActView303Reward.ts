import { ActivityType } from '#proxy/proto/ActivityProto';
import { honorOrder, honorSteps } from '#rules/activities/honorOrder';
import { i18n } from '#runtime/i18n';
import { gainsOf } from '../orderGains';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

const rule = honorOrder(ActivityType.HonorOrder);
const DEFAULT_HERO = 41000301;

/** Offer of the Fame Pass: what its premium side brings, and its price. */
export class ActView303Reward extends OrderOfferPanel<undefined> {
  override skinName = 'activity/prefabs/views/ActView303Reward';

  override initRunData(): void {
    this.code = ActivityType.HonorOrder;
  }

  protected override get offer(): OrderOffer | undefined {
    const part = this.act.read(rule);
    if (!part) return undefined;
    const steps = honorSteps(this.code, part.data);
    // `at` is the row's code here, which rises with the level.
    const reached = Math.max(0, ...steps.filter(({ isReached }) => isReached).map(({ at }) => at));
    const character = steps.find(({ isBig, isReached }) => isBig && !isReached)?.row.heroCode ?? DEFAULT_HERO;
    return {
      ...gainsOf(steps, reached),
      orderCode: this.code,
      goods: part.config.goods,
      character,
      hasEnd: true,
      isBought: part.data.wasBought,
    };
  }

  protected override get titleTip(): string {
    return i18n('奖励通过等级提升获得');
  }

  /** Not used, because this panel is never an invitation. */
  protected override go(): void {}
}
