import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface ActView355Reward {
  readonly reward: Triple;
  /** Whether it can be claimed. */
  readonly isFinish: boolean;
}

export class ActView355RewardItem extends BaseItemRender<ActView355Reward> {
  private readonly ui = this.parts({ stageReward: BaseItem, stageRing: Node });

  override dataChanged(): void {
    this.ui.stageReward.data = this.data.reward;
    this.ui.stageRing.active = this.data.isFinish;
  }
}
