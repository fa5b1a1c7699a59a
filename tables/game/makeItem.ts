import type { WrittenRow } from '#config/column/Column';
import { ItemLO } from '#config/table/items';
import type { ColorType } from '#proxy/proto/CommonProto';
import { blank } from '../format/TableContent';
import { goodsOf } from './supplies';

export type ItemRow = WrittenRow<typeof ItemLO.columns>;

/** An item that lies in the bag. */
export function makeItem(
  id: number,
  icon: string,
  color: ColorType,
  name: string,
  desc: string,
  more: Partial<ItemRow> = {},
): ItemRow {
  return {
    ...blank(ItemLO),
    id,
    icon,
    color,
    name,
    desc,
    showInPropWarehouse: 1,
    indexInPropWarehouse: id % 10000,
    goodsId: goodsOf.get(id) ?? 0,
    ...more,
  };
}
