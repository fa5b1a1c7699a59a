import type { Triple } from '#config/column/columns';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonRewardPreviewView } from '#module/common/views';

/** Opens a preview of gifts that the player can't claim yet. */
export function previewGifts(rewards: readonly Triple[]): void {
  const entityList = EntityDataLoader.Ins.getRewardList(rewards);
  UIMgr.Ins.open(CommonRewardPreviewView, UILayerType.View, { entityList });
}
