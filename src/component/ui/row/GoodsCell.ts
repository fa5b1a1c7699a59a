import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { BaseItem } from '../item/BaseItem';
import { RowState } from './RowState';
import { isShut, type RowAction, rowGrounds, tapButton } from './rowLooks';

/** A good that is `Ready` is highlighted. */
export interface GoodsCellData extends RowAction {
  good: EntityLike;
  /** In place of the good's own name. */
  name?: string;
  /** Text above the button: a limit, or what unlocks the good. */
  note?: string;
  /** Seconds until the sale ends, shown as a countdown in place of the note. */
  timeLeft?: number;
  /** Text of the tag at the cell's corner. */
  discount?: string;
  cost?: EntityLike;
}

/** Something for sale on a shelf, in each of its states. */
export class GoodsCell extends BaseItemRender<GoodsCellData> {
  private readonly ui = this.parts({
    goodsGround: GameSprite,
    goodsGlow: Node,
    goodsName: Label,
    goodsCell: BaseItem,
    goodsLock: Node,
    goodsNote: Label,
    goodsTime: TimerComponent,
    goodsTag: Node,
    goodsDiscount: Label,
    goodsButton: ColorCostBtnComponent,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.goodsButton, () => tapButton(this.ui.goodsButton, this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { state, good, name, note = '', timeLeft = 0, discount = '', cost, action } = this.data;
    const isOver = isShut(state);
    ui.goodsGround.source = rowGrounds[state];
    ui.goodsGlow.active = state === RowState.Ready;
    ui.goodsName.string = name ?? EntityDataLoader.Ins.getDataLoader(good)?.name ?? '';
    ui.goodsName.node.opacity = isOver ? 150 : 255;
    ui.goodsCell.data = good;
    UIUtils.setGrey(ui.goodsCell.node, isOver);
    ui.goodsCell.isShowNumLabel = state !== RowState.Locked;
    ui.goodsLock.active = state === RowState.Locked;
    const isTimed = timeLeft > 0 && !isOver;
    ui.goodsNote.string = isTimed ? '' : note;
    ui.goodsTime.startTimer(isTimed ? timeLeft : -1);
    ui.goodsTag.active = discount !== '' && !isOver;
    ui.goodsDiscount.string = discount;
    const { goodsButton } = ui;
    goodsButton.color = isOver ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    goodsButton.string = action ?? i18n(['兑 换', '兑 换', '已兑换', '未解锁'][state]);
    goodsButton.cost = isOver ? undefined : cost;
  }
}
