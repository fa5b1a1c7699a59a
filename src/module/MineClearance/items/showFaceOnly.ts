import type { BaseItem } from '#component/ui/item/BaseItem';

/** Hides level, type and stars on a hero's cell. They show beside it, or don't matter there. */
export function showFaceOnly(cell: BaseItem): void {
  cell.isShowLevelLabel = false;
  cell.isShowType = false;
  cell.starPrefab = undefined;
}
