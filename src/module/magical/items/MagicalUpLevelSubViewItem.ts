import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { magicalLoader } from './magicalHead';

export interface FeedCell {
  index: number;
  magicalInfo: Magical_GameDef_S2C;
  chooseNum: number;
  locked: boolean;
  onChooseNumUpdate: (cell: FeedCell, delta: 1 | -1) => void;
}

/** Seconds until a press opens the details. */
const LONG_PRESS_DELAY = 0.5;

/** Cell of an artifact's food. A tap adds a unit, the button removes one, a long press opens the details. */
export class MagicalUpLevelSubViewItem extends BaseItemRender<FeedCell> {
  private readonly ui = this.parts({
    cell: BaseItem,
    lockImg: Node,
    chosen: Node,
    chooseNum: Label,
    minusBtn: GameButton,
  });
  private hasShownDetails = false;

  override onEnable(): void {
    super.onEnable();
    const body = this.getComponent(GameButton);
    if (body) this.onTap(body, () => this.hasShownDetails || this.change(1));
    this.onTap(this.ui.minusBtn, () => this.change(-1));
    this.hear(this.node, TouchType.TOUCH_START, this.startPress);
    this.hear(this.node, TouchType.TOUCH_END, this.endPress);
    this.hear(this.node, TouchType.TOUCH_CANCEL, this.endPress);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { magicalInfo, chooseNum, locked } = this.data;
    ui.cell.loader = magicalLoader(magicalInfo.code, magicalInfo);
    UIUtils.setGrey(ui.cell.node, locked);
    ui.lockImg.active = locked;
    ui.chosen.active = ui.minusBtn.node.active = chooseNum > 0;
    ui.chooseNum.string = String(chooseNum);
  }

  private change(delta: 1 | -1): void {
    this.data.onChooseNumUpdate(this.data, delta);
  }

  private startPress(): void {
    this.hasShownDetails = false;
    this.timers.after(LONG_PRESS_DELAY, this.showDetails);
  }

  private showDetails(): void {
    this.hasShownDetails = true;
    this.ui.cell.loader?.showDetails(EntityActionType.Detial_Magic);
  }

  private endPress(): void {
    this.timers.stop(this.showDetails);
  }
}
