import { ItemLO } from '#config/table/items';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** Path of a frame's picture, by the frame's code; empty without a frame. */
export function framePicture(frame = ''): string {
  const icon = ItemLO.get(Number(frame))?.icon;
  return icon ? ResPathUtils.getShuzhiPath(icon) : '';
}
