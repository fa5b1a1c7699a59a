import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface DailyFortressRewardCompVo {
  readonly entityData: EntityLike;
  /** Whether the reward is a matter of chance, which a mark shows. */
  readonly isShowPro: boolean;
}

/** A reward of a stage. */
export class DailyFortressRewardComp extends BaseItemRender<DailyFortressRewardCompVo> {
  private readonly ui = this.parts({ dreamItem: BaseItem, proMark: Node });

  override dataChanged(): void {
    const { entityData, isShowPro } = this.data;
    this.ui.dreamItem.data = entityData;
    this.ui.proMark.active = isShowPro;
  }
}
