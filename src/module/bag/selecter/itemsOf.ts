import type { ItemLO } from '#config/table/items';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { BagModule } from '../BagModule';
import type { ItemDataLoader } from '../ItemDataLoader';

/** All items in the bag whose table rows pass a filter. */
export const itemsOf = (belongs: (item: ItemLO) => boolean): ItemDataLoader[] => [
  ...BagModule.Ins.allItems.filter(({ config }) => belongs(config)),
];

/** Sort keys of items: their quality, then their number. */
export const rankOfItem = ({ color, hasNum }: ItemDataLoader): readonly number[] => [color, hasNum];

/** Whether an item is opened or combined in the bag. All other items are materials. */
export function isGift({ type, useType }: ItemLO): boolean {
  return useType === UseType.Direct || type === ItemType.EPropTypeChip2;
}

const HIDDEN_TYPES = [ItemType.EPropTypeChip, ItemType.EPropTypeHeroSpirit];
export const isShown = ({ type, showInPropWarehouse }: ItemLO): boolean =>
  showInPropWarehouse !== 0 && !HIDDEN_TYPES.includes(type);
