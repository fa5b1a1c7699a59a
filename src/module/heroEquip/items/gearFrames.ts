import { ResPathUtils } from '#extension/resources/ResPathUtils';

/** By quality: from green to legend; the others have no frame. */
const frames = (pathOf: (tier: number) => string): readonly string[] =>
  Array.from({ length: 9 }, (_, quality) => (quality >= 2 && quality <= 7 ? pathOf(quality - 1) : ''));

export const COMMON_QUALITY_FRAME = frames((tier) =>
  ResPathUtils.getCommonTexturePath(`item_frame/common_img_pinzhikuang_${tier}`),
);
/** On the equipment page of the trainer. */
export const PAGE_QUALITY_FRAME = frames((tier) => `hero/ui/equipSpecialFrame/common_img_jskuang_${tier}`);
