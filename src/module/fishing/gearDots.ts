import { NoticeType } from '#module/notice/NoticeType';
import { EFishEquipType_Fishing_Enum as GearType } from '#proxy/proto/FishingProto';

/** The dot of each piece of tackle. */
export const gearDots: ReadonlyMap<number, GearType> = new Map([
  [NoticeType.FishingRodTask, GearType.Rod],
  [NoticeType.FishingLineTask, GearType.Line],
  [NoticeType.FishingHookTask, GearType.Hook],
  [NoticeType.FishingFloatTask, GearType.Float],
]);
