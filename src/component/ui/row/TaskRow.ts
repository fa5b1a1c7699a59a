import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { BaseItem } from '../item/BaseItem';
import { RowState } from './RowState';
import { dressButton, isShut, type RowAction, rowGrounds, tapButton } from './rowLooks';

export interface TaskRowData extends RowAction {
  words: string;
  reward?: EntityLike;
  /** The player's progress and the goal, shown as a bar. */
  value?: number;
  most?: number;
  /** Text in place of the bar. In a locked row it is the condition, shown at the right. */
  note?: string;
}

/** Height of the text above the row's centre when a bar or a note is below it. */
const WORDS_Y = 22;

/** A task, an achievement or a daily reward in a list, in each of its states. */
export class TaskRow extends BaseItemRender<TaskRowData> {
  private readonly ui = this.parts({
    rowGround: GameSprite,
    rowCell: BaseItem,
    rowLock: Node,
    rowWords: Label,
    rowNote: Label,
    rowBar: commonProgressBar,
    rowFill: GameSprite,
    rowButton: BrightButtonComponent,
    rowTick: Node,
    rowCondition: Label,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.rowButton, () => tapButton(this.ui.rowButton, this.data));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { state, reward, most = 0, value = 0, note = '', action } = this.data;
    const isOver = isShut(state);
    const isLocked = state === RowState.Locked;
    ui.rowGround.source = rowGrounds[state];
    ui.rowCell.data = reward;
    ui.rowCell.node.active = reward !== undefined;
    UIUtils.setGrey(ui.rowCell.node, isOver);
    // Amounts may grow with the player's stage, so a claimed one would seem larger than it was.
    ui.rowCell.isShowNumLabel = !isOver;
    ui.rowLock.active = isLocked;
    ui.rowWords.string = this.data.words;
    ui.rowWords.node.opacity = isOver ? 150 : 255;
    const hasBar = most > 0 && !isOver;
    ui.rowBar.node.active = hasBar;
    if (hasBar) ui.rowBar.init(value, most);
    ui.rowFill.source = state === RowState.Ready ? 'kit/bar_gold' : 'kit/bar_green';
    ui.rowWords.node.y = hasBar || (note && !isLocked) ? WORDS_Y : 0;
    ui.rowNote.string = hasBar || isLocked ? '' : note;
    ui.rowCondition.string = isLocked ? note : '';
    ui.rowTick.active = state === RowState.Done && !action;
    ui.rowButton.node.active = !isLocked && !ui.rowTick.active;
    dressButton(ui.rowButton, this.data);
  }
}
