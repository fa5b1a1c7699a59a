import { ItemLO } from '#config/table/items';
import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** What a head frame, by its code, puts at a player's picture. Who wears none has nothing there. */
export function framePicture(frame = ''): string {
  const icon = ItemLO.get(Number(frame))?.icon;
  return icon ? ResPathUtils.getShuzhiPath(icon) : '';
}
