import type { BrightButtonComponent } from '#component/button/BrightButtonComponent';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { RowState } from './RowState';

/** How far a row is, and what the player can do in it. */
export interface RowAction {
  state: RowState;
  /** Text of the button, if not the usual one for the state. In a finished row it replaces the tick. */
  action?: string;
  /** Called by the button. Without it, a row in progress shows "未达成", and a tap only repeats the button's text. */
  onTap?: () => void;
}

const actions = ['前往', '领取', '', '未解锁'];

/** The picture behind a row in each state. */
export const rowGrounds = ['kit/card', 'kit/card_gold', 'kit/card_sunk', 'kit/card_sunk'];

/** Whether there is nothing to do in a row: not any more, or not yet. */
export const isShut = (state: RowState): boolean => state === RowState.Done || state === RowState.Locked;

/** Gives a row's button its colour and its text. */
export function dressButton(button: BrightButtonComponent, row: RowAction, isPurchase = false): void {
  const { state, action, onTap } = row;
  const isIdle = state === RowState.Open && !onTap;
  if (isIdle || isShut(state)) button.color = BTN_COLOR.GRAY;
  // A purchase is the main action of its row.
  else if (isPurchase) button.color = BTN_COLOR.YELLOW;
  else button.color = state === RowState.Ready ? BTN_COLOR.GREEN : BTN_COLOR.BLUE;
  button.string = action ?? i18n(isIdle ? '未达成' : actions[state]);
}

/** Handles a tap on a row's button. If there is nothing to do, a toast says why. */
export function tapButton(button: BrightButtonComponent, { onTap }: RowAction): void {
  if (onTap) onTap();
  else PopMgr.Ins.show(button.string);
}
