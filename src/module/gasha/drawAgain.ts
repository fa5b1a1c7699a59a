import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { RewardRepeat } from '#module/common/view/RewardRepeatBar';
import { CommonRewardView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { entryOf, GashaponConfig } from './GashaponConfig';
import { EGashaEventType, GashaponModule } from './GashaponModule';
import { GashaponMainView } from './views';

/** Key in the user cache for the switch that skips the box, here and on the reward screen. */
export const SKIP_TAG = 'GashponToggleText';

export const skipsBox = (): boolean => Boolean(UserCacheMgr.Ins.getData<boolean[]>(SKIP_TAG)?.[0]);

const costOf = (times: 1 | 10) => entryOf(GashaponConfig.High, times)?.itemCosts.entites[0];

/** Currencies for the resource bar: the ticket, and the diamonds that buy it. */
export function drawCurrencies(): [type: number, code: number, showAdd: boolean][] {
  const ticket = costOf(1);
  const diamonds = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, true] as const;
  return [...(ticket ? [[ticket.type, ticket.code, true] as const] : []), diamonds].map(
    ([...entry]) => entry,
  );
}

/** Buttons for another draw on the reward screen. */
export const drawAgain: RewardRepeat = {
  toggleTag: SKIP_TAG,
  getTip1: () => i18n('再来一次'),
  getTip2: () => i18n('再来十次'),
  getCost1: () => costOf(1),
  getCost2: () => costOf(10),
  getResourceBarData: drawCurrencies,
  confirmHandle(times) {
    const store = GashaponModule.Ins;
    // The result screen of this draw is skipped, because the next draw follows.
    store.temData = undefined;
    if (UIMgr.Ins.isOpen(GashaponMainView)) {
      store.dispatchEvent(times > 1 ? EGashaEventType.GashaponTen : EGashaEventType.GashaponOnce, skipsBox());
    } else UIMgr.Ins.open(GashaponMainView, UILayerType.View);
    UIMgr.Ins.close(CommonRewardView);
  },
  toggleChangedCallBakc: () => GashaponModule.Ins.dispatchEvent(EGashaEventType.toggleEvent),
};
