import { constAmounts } from '#config/constants';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import type { ItemDataLoader } from '../ItemDataLoader';
import { ItemRequests } from '../ItemRequests';
import { BagNonselectableItemUsePanel } from '../views';
import type { BagSelecter } from './BagSelecter';
import { isGift, isShown, itemsOf, rankOfItem } from './itemsOf';

/** Set by the grand arena: whether the player takes part in its season. */
export const grandArena = { isInWar: () => false };

const arenaTicket = () => constAmounts('ServerArenaChallengeCosts')[0]?.[1];

/** Tab for materials. Only the grand arena's ticket can be used here; others are spent where they are needed. */
export const BagItemSelecter: BagSelecter<ItemDataLoader> = {
  desc: '材料',
  icon: 'bag/ui/common_btn_cailiao',
  getAllInfo: () => itemsOf((item) => isShown(item) && !isGift(item)),
  rank: rankOfItem,

  actionFor(itemInfo) {
    if (itemInfo.code !== arenaTicket()) return undefined;
    const run = () => {
      if (!grandArena.isInWar()) {
        PopMgr.Ins.show(i18n('您未参与本期跨服竞技场，无法使用该道具'));
        return;
      }
      const customUseFunc = (num: number) => ItemRequests.Ins.useArenaTickets(num);
      UIMgr.Ins.open(BagNonselectableItemUsePanel, UILayerType.View, { itemInfo, customUseFunc });
    };
    return { words: i18n('使用'), run };
  },
};
