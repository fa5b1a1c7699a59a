import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import type { TargetReward } from '../RankTab';

/** A target with its rewards, and a tick once they are claimed. */
export class RankShowRewardItem extends BaseItemRender<TargetReward> {
  private readonly ui = this.parts({ lb_desc: Label, rewards: ScrollerListComponent, tick: Node });

  override dataChanged(): void {
    const { targetDesc, rewards, isReceive } = this.data;
    this.ui.lb_desc.string = targetDesc;
    this.ui.rewards.setData(rewards);
    this.ui.tick.active = isReceive === true;
  }
}
