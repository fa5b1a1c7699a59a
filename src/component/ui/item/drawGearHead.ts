import { COLOR_2_PAPER_COLOR, COLOR_CONFIG } from '#core/constant/display';
import type { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { i18n } from '#runtime/i18n';
import type { BaseItem } from './BaseItem';

/** Shows a toy or an artifact: its cell, name, quality and description. */
export function drawGearHead(
  loader: BaseEntityDataLoader | undefined,
  item: BaseItem,
  name: Label,
  quality: Label,
  desc: Label,
): void {
  const color = loader?.color ?? 0;
  item.loader = loader;
  name.string = loader?.name ?? '';
  name.node.color = COLOR_2_PAPER_COLOR[color];
  quality.string = i18n`品质：${i18n(COLOR_CONFIG[color]?.qualityName ?? '')}`;
  desc.string = loader?.desc ?? '';
}
