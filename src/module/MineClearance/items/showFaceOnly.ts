import type { BaseItem } from '#component/ui/item/BaseItem';

/** What else there is to know of a hero stands beside his cell, or doesn't matter in the maze. */
export function showFaceOnly(cell: BaseItem): void {
  cell.isShowLevelLabel = false;
  cell.isShowType = false;
  cell.starPrefab = undefined;
}
