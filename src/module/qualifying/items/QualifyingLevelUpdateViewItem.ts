import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { perHour } from '../idleRates';

export interface RateChange {
  readonly leftLoader: BaseEntityDataLoader;
  readonly leftNum: number;
  readonly rightLoader: BaseEntityDataLoader;
  readonly rightNum: number;
}

const RISE_COLOR = '#4ea32a';
const DEFAULT_COLOR = '#5a3b23';

/** Hourly earnings of one kind of thing, before and after a change of the level. */
export class QualifyingLevelUpdateViewItem extends BaseItemRender<RateChange> {
  private readonly ui = this.parts({
    leftRewardImg: GameSprite,
    leftRewardTips: Label,
    rightRewardImg: GameSprite,
    rightRewardTips: Label,
  });

  override dataChanged(): void {
    const { ui, data } = this;
    const { leftLoader, leftNum, rightLoader, rightNum } = data;
    ui.leftRewardImg.source = leftLoader.icon;
    ui.leftRewardTips.string = perHour(leftNum);
    ui.rightRewardImg.source = rightLoader.icon;
    ui.rightRewardTips.string = perHour(rightNum);
    ui.rightRewardTips.node.color = rightNum > leftNum ? RISE_COLOR : DEFAULT_COLOR;
  }
}
