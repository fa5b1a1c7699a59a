import { ActivityElementLO } from '#config/table/activities';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { titleOf } from '#module/activity/base/activityPictures';
import { currentOrder, levelOrder, levelSteps } from '#rules/activities/warOrders';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { gainsOf } from '../orderGains';
import { levelsGained } from './LevelBoard';
import { type OrderOffer, OrderOfferPanel } from './OrderOfferPanel';

export interface ActView123RewardData extends ActivityOpenData {
  /** The panel is an invitation, whose button leads to the pass. */
  isGo?: boolean;
}

const DEFAULT_MODEL = 'hero_01';

/** Offer of the Daily Pass: what its premium side brings, and its price. */
export class ActView123RewardView extends OrderOfferPanel<ActView123RewardData> {
  override skinName = 'activity/prefabs/views/ActView123RewardView';

  override updateView(params?: ActView123RewardData): void {
    if (params) this.isGo = params.isGo === true;
    super.updateView(params);
  }

  protected override get offer(): OrderOffer | undefined {
    const part = this.act.read(levelOrder);
    if (!part) return undefined;
    const { config, data } = part;
    const order = currentOrder(config, data.orderCode);
    const gained = levelsGained(order, data.level);
    const element = readJson(ActivityElementLO.get(this.code)?.element);
    const [, [model = DEFAULT_MODEL] = []] = (Array.isArray(element) ? element : []) as string[][];
    return {
      // The levels that come with the purchase also bring their free gifts.
      ...gainsOf(levelSteps(order, data), data.level + gained, ({ at }) => at > data.level),
      note: gained ? i18n('直升${0}级', gained) : '',
      orderCode: data.orderCode || 1,
      goods: data.rechargeLevel,
      hasEnd: true,
      isBought: data.isPurchase,
      character: ResPathUtils.getModelPath(`${model}/${model}`),
    };
  }

  protected override get titleTip(): string {
    return i18n('解锁${0}全部内容悬赏', i18n(titleOf(this.code) || '历练战令'));
  }

  protected override go(): void {
    ActivityModule.Ins.openViewByCode(this.code);
  }
}
