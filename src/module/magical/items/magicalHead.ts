import type { BaseItem } from '#component/ui/item/BaseItem';
import { drawGearHead } from '#component/ui/item/drawGearHead';
import type { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { MagicalDataLoader } from '../MagicalDataLoader';

interface Head {
  readonly magicalItem: BaseItem;
  readonly magicalName: Label;
  readonly magicalQuality: Label;
  readonly magicalDesc: Label;
}

/** Data loader of an artifact or, without a record, of its kind. */
export const magicalLoader = (code: number, record?: Magical_GameDef_S2C): MagicalDataLoader | undefined =>
  EntityDataLoader.Ins.getDataLoader({
    type: EntityType.EEntityTypeMagical,
    code,
    uuid: record?.uuid,
    originData: record,
  }) as MagicalDataLoader | undefined;

export const drawHead = (
  { magicalItem, magicalName, magicalQuality, magicalDesc }: Head,
  loader: MagicalDataLoader | undefined,
): void => drawGearHead(loader, magicalItem, magicalName, magicalQuality, magicalDesc);
