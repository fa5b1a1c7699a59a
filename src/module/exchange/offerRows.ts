import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { ActivityModule } from '#module/activity/ActivityModule';
import { type ActivityRow, byStatus } from '#module/activity/base/ActivityDataComponent';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { CommonModule } from '#module/common/CommonModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { isFree, type Offers } from '#rules/activities/exchange';
import { timesOf } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { openOrder } from './openOrder';

const { AVAILABLE, CANBUY, HASBUY } = REWARD_STATUS;
/** Purchase limit from which on several pieces can be bought at once. */
const BULK_LIMIT = 100;

/** Row of a shop's list with one offer. */
export interface OfferRow extends ActivityRow {
  readonly id: number;
  readonly activityCode: number;
  readonly key: number;
  readonly max: number;
  /** The price. */
  readonly ext: readonly Triple[];
  /** Number of purchases left. `max` is only the limit that is shown. */
  readonly rest: number;
}

type Taken = Parameters<typeof timesOf>[0];

/** Name of an offer without a title: that of its first item. */
function nameOf([first]: readonly Triple[]): string {
  return (first && EntityDataLoader.Ins.getDataLoader(first)?.name) ?? '';
}

/** Returns the rows of a shop's list: free offers first, then those for sale, and sold-out ones last. */
export function offerRows(
  code: number,
  offers: Offers,
  targeted: Taken,
  onTap: (row: OfferRow) => void,
  /** Shows the items in `shownGifts`, if there are any, instead of what an offer brings. */
  usesShownGifts = false,
): OfferRow[] {
  const words = { [AVAILABLE]: '领取', [HASBUY]: '已领取', [CANBUY]: '兑换' };
  return offers
    .map((offer): OfferRow => {
      const { code: id, gifts: rewards, price: costs, most, title, shownGifts, shownMost } = offer;
      const key = timesOf(targeted, id);
      const status = key >= most ? HASBUY : isFree(offer) ? AVAILABLE : CANBUY;
      return {
        activityCode: code,
        id,
        alterOptiId: id,
        status,
        key,
        max: shownMost || most,
        rest: Math.max(0, most - key),
        title: isFree(offer) ? i18n('免费礼包') : i18n(title) || nameOf(rewards),
        rewards: (usesShownGifts && shownGifts) || rewards,
        ext: costs,
        btnLabel: i18n(words[status]),
        cost: status === CANBUY ? costs[0] : undefined,
        btnFunc: (row) => onTap(row as OfferRow),
      };
    })
    .sort(byStatus);
}

/**
 * Shows a shop's offers. One that sells out keeps its place until the page opens again: otherwise another one would take
 * it, and the player's next tap would buy that.
 */
export function showOffers(
  list: ScrollerListComponent,
  rows: readonly ActivityRow[],
  isOpening: boolean,
): void {
  const ids = Array.from(list.dataProvider as ArrayLike<ActivityRow>, ({ id }) => id);
  const inPlace = [...rows].sort((a, b) => ids.indexOf(a.id) - ids.indexOf(b.id));
  list.setData(isOpening ? rows : inPlace, { keepPlace: !isOpening });
}

/** Types of shops that sell several pieces at once. */
const BULK_SHOPS: readonly number[] = [
  ActivityType.ExchangeShop,
  ActivityType.FestivalEnvoy,
  ActivityType.FestivalExchangeShop,
  ActivityType.DiamondGifts2,
];

function isBulk({ activityCode, max }: OfferRow): boolean {
  if (activityCode === ActivityType.DiamondGifts) return max >= BULK_LIMIT;
  if (activityCode === ActivityType.HalloweenExchangeShop) return true;
  return BULK_SHOPS.includes(ActivityModule.Ins.lastInfo(activityCode)?.typeCode ?? 0);
}

const isDiamonds = ([type, code]: Triple) =>
  type === EntityType.EEntityTypeMoney && code === Currency.EPropertyTypeDiamond;

/**
 * Handles a tap on an offer. Diamonds are only spent after the player has confirmed it. `layer`: where the dialog for the
 * number of pieces opens.
 */
export function tapOffer(act: ScreenAct, row: OfferRow, layer = UILayerType.View): void {
  const { id, status, ext: costs } = row;
  const trade = () => act.operate({ id, num: 1 });
  if (status === HASBUY) PopMgr.Ins.show(i18n('已购买'));
  else if (!EntityDataLoader.Ins.checkEnough(costs, true)) return;
  else if (status === AVAILABLE) trade();
  else if (isBulk(row)) openOrder(row, layer);
  else if (act.mustWait({ id })) return;
  else if (costs[0] && isDiamonds(costs[0])) {
    const { activityCode } = row;
    CommonModule.Ins.showCommonTip({ activityCode, cost: costs, costTips: '兑换？', onConfirm: trade });
  } else trade();
}

/** Returns the item or currency that a shop takes; undefined for diamonds and gold, which other bars show. */
export function tokenOf(offers: Offers): Triple | undefined {
  const [price] = offers.at(-1)?.price ?? [];
  if (!price) return undefined;
  const [type, code] = price;
  const isMoney = type === EntityType.EEntityTypeMoney;
  const isKnown = code === Currency.EPropertyTypeDiamond || code === Currency.EPropertyTypeGold;
  return isMoney && isKnown ? undefined : price;
}
