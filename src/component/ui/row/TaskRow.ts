import { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { i18n } from '#runtime/i18n';
import { BaseItem } from '../item/BaseItem';
import { RowState } from './RowState';

export interface TaskRowData {
  state: RowState;
  words: string;
  reward?: EntityRecord;
  /** The player's progress and the goal, shown as a bar. */
  value?: number;
  most?: number;
  /** Text in place of the bar. In a locked row it is the condition, shown at the right. */
  note?: string;
  /** Text of the button, by default "领取" or "前往". In a finished row it replaces the tick. */
  action?: string;
  /** Called by the button. Without it, a task in progress shows "未达成". */
  onTap?: () => void;
}

/** Height of the text above the row's centre when a bar or a note is below it. */
const WORDS_Y = 22;
const grounds = ['card', 'card_gold', 'card_sunk', 'card_sunk'];
const colors = [BTN_COLOR.BLUE, BTN_COLOR.GREEN, BTN_COLOR.GRAY, BTN_COLOR.GRAY];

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
    this.hear(this.ui.rowButton, BtnEventType.OnTouchTap, () => this.data.onTap?.());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { state, reward, most = 0, value = 0, note = '' } = this.data;
    const isOver = state === RowState.Done || state === RowState.Locked;
    const isLocked = state === RowState.Locked;
    ui.rowGround.source = `kit/${grounds[state]}`;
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
    this.drawButton();
  }

  private drawButton(): void {
    const { rowButton, rowTick } = this.ui;
    const { state, action, onTap } = this.data;
    const isDone = state === RowState.Done;
    rowTick.active = isDone && !action;
    rowButton.node.active = state !== RowState.Locked && !rowTick.active;
    const isIdle = state === RowState.Open && !onTap;
    rowButton.color = isIdle ? BTN_COLOR.GRAY : colors[state];
    rowButton.string =
      action ?? (isIdle ? i18n('未达成') : state === RowState.Ready ? i18n('领取') : i18n('前往'));
  }
}
