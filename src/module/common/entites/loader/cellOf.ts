import { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import {
  BaseItemType,
  COLOR_2_FONT_COLOR,
  ITEM_COLOR_2_FRAME,
  ITEM_COLOR_2_FRAME_PLUS,
} from '#core/constant/ClientEnum';

interface Thing {
  readonly icon: string;
  readonly name: string;
  readonly color: number;
}

/** Data for a small or large cell: the thing's icon in the frame of its quality. */
export function cellOf({ icon, color }: Thing, itemType: number): BaseItemRenderData {
  const data = new BaseItemRenderData();
  data.icon = icon;
  data.frame = (itemType === BaseItemType.Plus ? ITEM_COLOR_2_FRAME_PLUS : ITEM_COLOR_2_FRAME)[color] ?? '';
  return data;
}

/** Adds the name, in the colour of the quality. */
export function addName(data: BaseItemRenderData, { name, color }: Thing): void {
  data.name = name;
  data.nameColor = COLOR_2_FONT_COLOR[color] ?? COLOR_2_FONT_COLOR[0];
}
