import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { withoutNumbers } from '../item/withoutNumbers';
import { RowState } from './RowState';
import { dressButton, isShut, type RowAction, rowGrounds, tapButton } from './rowLooks';

export interface OfferRowData extends RowAction {
  title: string;
  /** Text after the title: the player's progress, or how many are left. */
  note?: string;
  rewards: Iterable<EntityLike>;
  cost?: EntityLike;
}

/** An offer or a goal of an activity: its title, all that it gives, and what can be done. */
export class OfferRow extends BaseItemRender<OfferRowData> {
  private readonly ui = this.parts({
    offerGround: GameSprite,
    offerTitle: Label,
    offerNote: Label,
    offerRewards: ScrollerListComponent,
    offerButton: ColorCostBtnComponent,
    offerTick: Node,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.offerButton, () => tapButton(this.ui.offerButton, this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { state, title, note = '', rewards, cost, action } = this.data;
    const isOver = isShut(state);
    ui.offerGround.source = rowGrounds[state];
    ui.offerTitle.string = title;
    ui.offerNote.string = note;
    ui.offerRewards.setData(state === RowState.Done ? withoutNumbers(rewards) : [...rewards]);
    UIUtils.setGrey(ui.offerRewards.node, isOver);
    ui.offerTick.active = state === RowState.Done && !action;
    ui.offerButton.node.active = !ui.offerTick.active;
    dressButton(ui.offerButton, this.data, cost !== undefined);
    ui.offerButton.cost = isOver ? undefined : cost;
  }
}
