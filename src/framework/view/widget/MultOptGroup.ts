import { type EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { GameButton } from '#extension/game/GameButton';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { PopMgr } from '../PopMgr';

export enum MultOptGroupTypes {
  /** [number]: the player has changed the number, by a button or by typing. */
  NumberChanged = 'number-changed',
}

declare module '#extension/components/BtnEventType' {
  interface BtnEvents {
    [MultOptGroupTypes.NumberChanged]: [num: number];
  }
}

/** The toast at the minimum. */
const MIN_TIPS = '不能再少了';
/** Minimum milliseconds between two toasts, because a button that is held down repeats its tap. */
const TIPS_INTERVAL = 1000;

/** Chooses a quantity by buttons and an input field. Every part is optional. */
export class MultOptGroup extends GameButton {
  static override settings: readonly string[] = [
    'minus10Btn',
    'minusBtn',
    'plusBtn',
    'a10Btn',
    'maxBtn',
    'edit',
    'maxTips',
  ];

  minus10Btn: GameButton | undefined;
  minusBtn: GameButton | undefined;
  plusBtn: GameButton | undefined;
  /** "+10" and "最大", shown or hidden by the caller. */
  a10Btn: GameButton | undefined;
  maxBtn: GameButton | undefined;
  edit: EditBox | undefined;
  /** The toast at the maximum. */
  maxTips = '已达到最大值';
  /** The number that "最大" chooses, for callers where it may be less than the maximum. */
  within = (): number => this.maximum;
  private minimum = 1;
  private maximum = Number.MAX_SAFE_INTEGER;
  private value = 1;
  private nextTipsAt = 0;

  constructor() {
    super();
    this.Scale = 1;
    this.PressSound = '';
    this.shakeEnable = false;
  }

  // Dialogs set the limits at each change of what the player owns. The same ones again leave the text that is being typed.
  get min(): number {
    return this.minimum;
  }
  set min(value: number) {
    if (value === this.minimum) return;
    this.minimum = value;
    this.num = this.value;
  }

  get max(): number {
    return this.maximum;
  }
  set max(value: number) {
    if (value === this.maximum) return;
    this.maximum = value;
    this.num = this.value;
  }

  /** The chosen number. The setter keeps it between minimum and maximum. */
  get num(): number {
    return this.value;
  }
  set num(value: number) {
    this.value = Mathf.clamp(Math.floor(value) || 0, this.minimum, this.maximum);
    if (this.edit) this.edit.string = String(this.value);
  }

  override onEnable(): void {
    super.onEnable();
    for (const [button, step] of this.steps) if (button) this.onTap(button, step);
    if (!this.edit) return;
    this.hear(this.edit.node, EditBoxEvent.Changed, this.onTyping);
    this.hear(this.edit.node, EditBoxEvent.DidEnd, this.onTyped);
  }

  private get steps(): [GameButton | undefined, () => void][] {
    return [
      [this.minus10Btn, this.less10],
      [this.minusBtn, this.less],
      [this.plusBtn, this.more],
      [this.a10Btn, this.more10],
      [this.maxBtn, this.chooseMax],
    ];
  }

  private less10(): void {
    this.step(-10);
  }
  private less(): void {
    this.step(-1);
  }
  private more(): void {
    this.step(1);
  }
  private more10(): void {
    this.step(10);
  }
  private chooseMax(): void {
    const max = Math.min(this.maximum, this.within());
    if (this.value === max) this.showTips(this.maxTips);
    else this.change(max);
  }
  private get typed(): number {
    return Number.parseInt(this.edit?.string ?? '', 10) || this.minimum;
  }
  /** Keeps prices up to date while the player types. The text is only corrected at the end. */
  private onTyping(): void {
    this.value = Mathf.clamp(this.typed, this.minimum, this.maximum);
    this.dispatchEvent(MultOptGroupTypes.NumberChanged, this.value);
  }
  private onTyped(): void {
    const { typed } = this;
    if (typed > this.maximum) this.showTips(this.maxTips);
    this.change(typed);
  }

  private step(by: number): void {
    if (by < 0 && this.value <= this.minimum) this.showTips(MIN_TIPS);
    else if (by > 0 && this.value >= this.maximum) this.showTips(this.maxTips);
    else this.change(this.value + by);
  }

  private change(wanted: number): void {
    this.num = wanted;
    this.dispatchEvent(MultOptGroupTypes.NumberChanged, this.value);
  }

  private showTips(tips: string): void {
    if (clock.now() < this.nextTipsAt) return;
    this.nextTipsAt = clock.now() + TIPS_INTERVAL;
    PopMgr.Ins.show(i18n(tips));
  }
}
