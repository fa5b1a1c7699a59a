import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { UnlockCondition } from '#framework/service/unlock/UnlockMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import type { ScreenAct } from '#module/activity/base/ScreenAct';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { isSoldOut, limitedGifts, timesOf } from '#rules/activities/giftLists';
import { i18n } from '#runtime/i18n';
import { buyGift } from './selling';

const { AVAILABLE, CANBUY, HASBUY } = REWARD_STATUS;
/** Purchase limits from this number on aren't shown. */
const NO_LIMIT = 999;

interface PackRow extends ActivityRow {
  readonly id: number;
  /** The pack's number. `id` is that of its goods. */
  readonly ext: number;
}

/**
 * Whether a pack is free, because it names no goods or they aren't in the list of goods. Without that list, which
 * arrives later, packs with goods count as paid.
 */
const isFree = (goods: number) =>
  !goods || (RechargeModule.Ins.goodList.length > 0 && !RechargeModule.Ins.getGoodInfo(goods));

function tapPack(act: ScreenAct, { id, ext, status, rewards }: PackRow): void {
  if (status === AVAILABLE) act.claim({ code: ext });
  else if (status === HASBUY) PopMgr.Ins.show(i18n('已购买'));
  else buyGift(act, id, ext, rewards);
}

/** Returns the rows of packs for sale. `showsAll`: ignores their unlock conditions, and shows no high limits. */
export function packRows(act: ScreenAct, showsAll = false): ActivityRow[] {
  const part = act.read(limitedGifts);
  if (!part) return [];
  return part.config
    .filter(({ opens }) => showsAll || UnlockMgr.Ins.checkPassForInfo(opens as UnlockCondition))
    .map((pack): PackRow => {
      const { code, goods, gifts: rewards, most, title } = pack;
      const status = isSoldOut(part.data.giftL, pack) ? HASBUY : isFree(goods) ? AVAILABLE : CANBUY;
      const price = act.priceOf(goods);
      const words = {
        [AVAILABLE]: i18n('领取'),
        [HASBUY]: i18n('已领取'),
        [CANBUY]: price === undefined ? '···' : i18n('${0}元', price),
      };
      const isCounted = !showsAll || most < NO_LIMIT;
      return {
        activityCode: act.code,
        id: goods,
        ext: code,
        alterOptiId: code,
        title: i18n(title || '配置无标题'),
        rewards,
        status,
        ...(isCounted ? { key: i18n('限购：${0}', timesOf(part.data.giftL, code)), max: most } : {}),
        btnLabel: words[status],
        btnFunc: (row) => tapPack(act, row as PackRow),
      };
    })
    .sort((a, b) => a.status - b.status || a.ext - b.ext);
}
