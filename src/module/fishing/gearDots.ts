import { NoticeType } from '#module/notice/NoticeType';
import { FishingGear } from '#proxy/proto/FishingProto';

/** Red dots and the pieces of tackle that they belong to. */
export const gearDots: ReadonlyMap<number, FishingGear> = new Map([
  [NoticeType.FishingRodTask, FishingGear.Rod],
  [NoticeType.FishingLineTask, FishingGear.Line],
  [NoticeType.FishingHookTask, FishingGear.Hook],
  [NoticeType.FishingFloatTask, FishingGear.Float],
]);
