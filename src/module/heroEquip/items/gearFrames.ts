import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** Paths of the frames by quality. Only the qualities 2 to 7 have one, numbered from 1. */
const frames = (pathOf: (tier: number) => string): readonly string[] =>
  Array.from({ length: 9 }, (_, quality) => (quality >= 2 && quality <= 7 ? pathOf(quality - 1) : ''));

export const COMMON_QUALITY_FRAME = frames((tier) =>
  ResPathUtils.getCommonTexturePath(`item_frame/common_img_pinzhikuang_${tier}`),
);
/** Frames on the equipment page of the training screen. */
export const PAGE_QUALITY_FRAME = frames((tier) => `hero/ui/equipSpecialFrame/common_img_jskuang_${tier}`);
