import { pop } from '#component/effect/motions';
import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { LuckyTableItemPos } from '../raceTrack';

export interface LuckyTableItem {
  readonly info: EntityLike;
  /** Number of the prize's cell, from 1. */
  readonly index: number;
}

/** A prize beside the race track. */
export class LuckyTableItemComp extends BaseItemRender<LuckyTableItem> {
  private readonly ui = this.parts({ prize: BaseItem, prizeGold: Node });

  override dataChanged(): void {
    const { info, index } = this.data;
    this.ui.prize.data = info;
    const [x = 0, y = 0] = LuckyTableItemPos[index - 1] ?? [];
    this.node.setPosition(x, y);
  }

  /** Marks the prize as won. */
  chooseFunc(): void {
    this.ui.prizeGold.active = true;
    pop(this.node).start();
  }

  hideCurChoose(): void {
    this.ui.prizeGold.active = false;
  }
}
