import { NoticeType } from '#module/notice/NoticeType';
import { FishingGear } from '#proxy/proto/FishingProto';

/** The dot of each piece of tackle. */
export const gearDots: ReadonlyMap<number, FishingGear> = new Map([
  [NoticeType.FishingRodTask, FishingGear.Rod],
  [NoticeType.FishingLineTask, FishingGear.Line],
  [NoticeType.FishingHookTask, FishingGear.Hook],
  [NoticeType.FishingFloatTask, FishingGear.Float],
]);
