import type { BaseItem } from '#component/ui/item/BaseItem';
import { COLOR_2_PAPER_COLOR, COLOR_CONFIG } from '#core/constant/display';
import type { Label } from '#engine/text/Label';
import { i18n } from '#framework/runtime/i18n';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { MagicalDataLoader } from '../MagicalDataLoader';

interface Head {
  readonly magicalItem: BaseItem;
  readonly magicalName: Label;
  readonly magicalQuality: Label;
  readonly magicalDesc: Label;
}

/** What shows of an artifact, or of a kind of them without a record. */
export const magicalLoader = (code: number, record?: Magical_GameDef_S2C): MagicalDataLoader | undefined =>
  EntityDataLoader.Ins.getDataLoader({
    type: EEntityType_Common_Enum.EEntityTypeMagical,
    ...{ code: Number(code), uuid: record?.uuid, originData: record },
  }) as MagicalDataLoader | undefined;

export function drawHead(
  { magicalItem, magicalName, magicalQuality, magicalDesc }: Head,
  loader: MagicalDataLoader | undefined,
): void {
  const { name = '', color = 0, config } = loader ?? {};
  magicalItem.loader = loader;
  magicalName.string = name;
  magicalName.node.color = COLOR_2_PAPER_COLOR[color];
  magicalQuality.string = i18n`品质：${i18n(COLOR_CONFIG[color]?.qualityName ?? '')}`;
  magicalDesc.string = config?.desc ?? '';
}
