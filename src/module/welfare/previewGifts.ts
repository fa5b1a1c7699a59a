import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardPreviewView } from '#module/common/views';

/** Opens a preview of gifts that the player can't claim yet. */
export function previewGifts(rewards: readonly EntityTriple[]): void {
  const entityList = EntityDataLoader.Ins.getRewardList(rewards);
  UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
}
