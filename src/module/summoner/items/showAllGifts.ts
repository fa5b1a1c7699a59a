import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroRuneAttrDetailView } from '#module/rune/views';
import { sumPairs } from '#rules/growth/sumPairs';

/** Opens a panel with what all skins or all titles give together. */
export function showAllGifts(gifts: Iterable<Pair>): void {
  const rows = [...sumPairs(gifts)].map(([type, value]): HeroAttrItemData => {
    return { type, value, valuePrefix: '+', showAttrIcon: true, toFixed: 2 };
  });
  UIMgr.Ins.open(HeroRuneAttrDetailView, UILayerType.View, rows);
}
