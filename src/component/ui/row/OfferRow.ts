import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { withoutNumbers } from '../item/withoutNumbers';
import { RowState } from './RowState';

export interface OfferRowData {
  state: RowState;
  title: string;
  /** Text after the title: the player's progress, or how many are left. */
  note?: string;
  rewards: Iterable<EntityRecord>;
  cost?: EntityRecord;
  /** Text of the button, by default "领取" or "前往". On a finished offer it replaces the tick. */
  action?: string;
  onTap?: () => void;
}

const grounds = ['card', 'card_gold', 'card_sunk', 'card_sunk'];
const colors = [BTN_COLOR.BLUE, BTN_COLOR.GREEN, BTN_COLOR.GRAY, BTN_COLOR.GRAY];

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
    this.hear(this.ui.offerButton, BtnEventType.OnTouchTap, () => this.data.onTap?.());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { state, title, note = '', rewards, cost, action, onTap } = this.data;
    const isOver = state === RowState.Done || state === RowState.Locked;
    ui.offerGround.source = `kit/${grounds[state]}`;
    ui.offerTitle.string = title;
    ui.offerNote.string = note;
    ui.offerRewards.dataProvider = state === RowState.Done ? withoutNumbers(rewards) : [...rewards];
    UIUtils.setGrey(ui.offerRewards.node, isOver);
    ui.offerTick.active = state === RowState.Done && !action;
    const { offerButton } = ui;
    offerButton.node.active = !ui.offerTick.active;
    const isIdle = state === RowState.Open && !onTap;
    // A purchase is the main action of its row.
    offerButton.color = isIdle ? BTN_COLOR.GRAY : cost && !isOver ? BTN_COLOR.YELLOW : colors[state];
    offerButton.string = action ?? i18n(isIdle ? '未达成' : ['前往', '领取', '', '未解锁'][state]);
    offerButton.cost = isOver ? undefined : cost;
  }
}
