import { withoutNumbers } from '#component/ui/item/withoutNumbers';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';

export interface ChapterRewards {
  /** Number of the chapter. */
  readonly rank: number;
  readonly rew: readonly EntityLike[];
  /** Last chapter whose rewards the player has received. */
  readonly curId: number;
}

/** Row of the rewards for a finished chapter. */
export class ActView348RewItemComp extends BaseItemRender<ChapterRewards> {
  private readonly ui = this.parts({
    ground: GameSprite,
    rank: Label,
    rewList: ListView,
    tick: Node,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { rank, rew, curId } = this.data;
    const isTaken = rank <= curId;
    ui.ground.source = isTaken ? 'kit/card_sunk' : 'kit/card';
    ui.rank.string = i18n('第${0}章', rank);
    ui.rewList.setData(isTaken ? withoutNumbers(rew) : rew);
    UIUtils.setGrey(ui.rewList.node, isTaken);
    ui.tick.active = isTaken;
  }
}
