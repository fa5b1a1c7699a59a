import type { ItemLO } from '#config/table/items';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { BagModule } from '../BagModule';
import type { ItemDataLoader } from '../ItemDataLoader';

/** The items of a tab. */
export const itemsOf = (belongs: (item: ItemLO) => boolean): ItemDataLoader[] => [
  ...BagModule.Ins.allItems.filter(({ config }) => belongs(config)),
];

/** The best first; of equal ones those that the player has most of. */
export const rankOfItem = ({ color, hasNum }: ItemDataLoader): readonly number[] => [color, hasNum];

/** Gifts are opened or put together; every other item that shows is a material, unless it has a tab of its own. */
export function isGift({ type, useType }: ItemLO): boolean {
  return useType === UseType.Direct || type === ItemType.EPropTypeChip2;
}

const ELSEWHERE = [ItemType.EPropTypeChip, ItemType.EPropTypeHeroSpirit];
export const isShown = ({ type, showInPropWarehouse }: ItemLO): boolean =>
  showInPropWarehouse !== 0 && !ELSEWHERE.includes(type);
