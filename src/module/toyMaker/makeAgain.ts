import { UIMgr } from '#framework/view/UIMgr';
import type { RewardRepeat } from '#module/common/view/RewardRepeatBar';
import { CommonRewardView } from '#module/common/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { ToyMakerModule } from './ToyMakerModule';

/** Entries of the resource bar: the tickets for toys, and the diamonds that buy tickets. */
export function makerCurrencies(): [type: number, code: number, showAdd: boolean][] {
  const ticket = ToyMakerModule.Ins.costOf(1);
  const diamonds: [number, number, boolean] = [
    EntityType.EEntityTypeMoney,
    Currency.EPropertyTypeDiamond,
    true,
  ];
  return ticket ? [[ticket[0], ticket[1], true], diamonds] : [diamonds];
}

/** Buttons on the reward screen by which the player makes more toys. */
export const makeAgain: RewardRepeat = {
  getTip1: () => i18n('再来一次'),
  getTip2: () => i18n('再来十次'),
  getCost1: () => ToyMakerModule.Ins.costOf(1),
  getCost2: () => ToyMakerModule.Ins.costOf(10),
  getResourceBarData: makerCurrencies,
  confirmHandle(times) {
    UIMgr.Ins.close(CommonRewardView);
    ToyMakerModule.Ins.make(times);
  },
};
