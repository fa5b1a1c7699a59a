import { REWARD_STATUS } from '#core/constant/gameCodes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { CommonModule } from '#module/common/CommonModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { isFree, type Offers } from '#rules/activities/exchange';
import { timesOf } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { Actview88UseView } from './views';

const { AVAILABLE, CANBUY, HASBUY } = REWARD_STATUS;
/** With such a limit nobody wants to tap once for each. */
const MANY = 100;

/** An offer as lists and cells show it. */
export interface OfferRow extends ActivityRow {
  readonly id: number;
  readonly activityCode: number;
  readonly key: number;
  readonly max: number;
  /** What it costs. */
  readonly ext: readonly EntityTriple[];
  /** How often the player may still have it; the limit that is shown may be another one. */
  readonly rest: number;
}

type Taken = Parameters<typeof timesOf>[0];

/** An offer without a title bears the name of what it brings. */
function nameOf([first]: readonly EntityTriple[]): string {
  return (first && EntityDataLoader.Ins.getDataLoaderByTypeCode(first[0], first[1])?.name) ?? '';
}

/** Free offers first, then what is for sale, and last what is sold out. */
export function offerRows(
  code: number,
  offers: Offers,
  targeted: Taken,
  onTap: (row: OfferRow) => void,
  /** Some shops show something else than what an offer brings. */
  showsOthers = false,
): OfferRow[] {
  const words = { [AVAILABLE]: '领取', [HASBUY]: '已领取', [CANBUY]: '兑换' };
  return offers
    .map((offer): OfferRow => {
      const { code: id, gifts: rewards, price: costs, most, title, shownGifts, shownMost } = offer;
      const key = timesOf(targeted, id);
      const status = key >= most ? HASBUY : isFree(offer) ? AVAILABLE : CANBUY;
      const [[type, thing, num] = []] = costs;
      return {
        activityCode: code,
        id,
        status,
        key,
        max: shownMost || most,
        rest: Math.max(0, most - key),
        title: isFree(offer) ? i18n('免费礼包') : i18n(title) || nameOf(rewards),
        rewards: (showsOthers && shownGifts) || rewards,
        ext: costs,
        btnLabel: i18n(words[status]),
        ...(status === CANBUY && type && thing ? { cost: { type, code: thing, num } } : {}),
        btnFunc: (row) => onTap(row as OfferRow),
      };
    })
    .sort((a, b) => a.status - b.status || a.id - b.id);
}

/** Where a shop sells several at once, and on which layer it asks how many. */
export interface BulkRule {
  /** Editions of these activities. */
  readonly types?: readonly number[];
  readonly codes?: readonly number[];
  readonly layer?: UILayerType;
}

function isBulk({ activityCode, max }: OfferRow, { types = [], codes = [] }: BulkRule): boolean {
  if (activityCode === ActivityType.DiamondGifts && max >= MANY) return true;
  const typeCode = ActivityModule.Ins.getInfo(activityCode)?.typeCode ?? 0;
  return codes.includes(activityCode) || types.includes(typeCode);
}

const isDiamonds = ([type, code]: EntityTriple) =>
  type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeDiamond;

/** A tap on an offer. Diamonds are never spent without a question. */
export function tapOffer(act: ScreenAct, row: OfferRow, rule: BulkRule = {}): void {
  const { id, status, ext: costs } = row;
  const trade = () => act.operate({ id, num: 1 });
  if (status === HASBUY) PopMgr.Ins.show(i18n('已购买'));
  else if (!EntityDataLoader.Ins.checkEnough(costs, true)) return;
  else if (status === AVAILABLE) trade();
  else if (isBulk(row, rule)) UIMgr.Ins.open(Actview88UseView, rule.layer ?? UILayerType.View, row);
  else if (costs[0] && isDiamonds(costs[0])) {
    CommonModule.Ins.showCommonTip({
      cost: costs,
      costTips: '兑换？',
      clickCB: ({ type }) => {
        if (type) trade();
      },
    });
  } else trade();
}

/** The thing that a shop takes, unless every screen shows how much the player has of it. */
export function tokenOf(offers: Offers): EntityTriple | undefined {
  const [price] = offers.at(-1)?.price ?? [];
  if (!price) return undefined;
  const [type, code] = price;
  const isMoney = type === EntityType.EEntityTypeMoney;
  const isKnown = code === Currency.EPropertyTypeDiamond || code === Currency.EPropertyTypeGold;
  return isMoney && isKnown ? undefined : price;
}
