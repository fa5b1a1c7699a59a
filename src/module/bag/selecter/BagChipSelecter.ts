import { ItemType } from '#proxy/proto/PropProto';
import type { ItemDataLoader } from '../ItemDataLoader';
import type { BagSelecter } from './BagSelecter';
import { itemsOf, rankOfItem } from './itemsOf';

/** Tab for hero shards. They are combined on the heroes' screens, not here. */
export const BagChipSelecter: BagSelecter<ItemDataLoader> = {
  desc: '碎片',
  icon: 'bag/ui/common_btn_suipian',
  getAllInfo: () => itemsOf(({ type }) => type === ItemType.EPropTypeChip),
  rank: rankOfItem,
  actionFor: () => undefined,
};
