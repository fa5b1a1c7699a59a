import { type EditBox, EditBoxEvent } from '#engine/text/edit/EditBox';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { clock } from '#runtime/Clock';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { PopMgr } from '../PopMgr';

export enum MultOptGroupTypes {
  /** [number]: by a button, by typing or by a long press. */
  NumberChanged = 'number-changed',
}

declare module '#extension/game/GameButton' {
  interface BtnEvents {
    [MultOptGroupTypes.NumberChanged]: [num: number];
  }
}

/** The toast at the minimum. */
const MIN_TIPS = '不能再少了';
/** Milliseconds between two toasts: a button that is held repeats its tap ten times a second. */
const TIPS_INTERVAL = 1000;

/** Chooses a quantity: buttons for less, more and most, some of them missing, and a field to type in. */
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
  /** How many "最大" chooses, where that may be less than the maximum. */
  within = (): number => this.most;
  private least = 1;
  private most = Number.MAX_SAFE_INTEGER;
  private value = 1;
  private quietUntil = 0;

  constructor() {
    super();
    this.Scale = 1;
    this.PressSound = '';
    this.shakeEnable = false;
  }

  get min(): number {
    return this.least;
  }
  set min(value: number) {
    this.least = value;
    this.num = this.value;
  }

  get max(): number {
    return this.most;
  }
  set max(value: number) {
    this.most = value;
    this.num = this.value;
  }

  /** Lowered to the maximum, then raised to the minimum. */
  get num(): number {
    return this.value;
  }
  set num(value: number) {
    this.value = Mathf.clamp(Math.floor(value) || 0, this.least, this.most);
    if (this.edit) this.edit.string = String(this.value);
  }

  override onEnable(): void {
    super.onEnable();
    for (const [button, step] of this.steps) if (button) this.hear(button, BtnEventType.OnTouchTap, step);
    if (this.edit) this.hear(this.edit.node, EditBoxEvent.DidEnd, this.onTyped);
  }

  private get steps(): [GameButton | undefined, () => void][] {
    return [
      [this.minus10Btn, this.less10],
      [this.minusBtn, this.less],
      [this.plusBtn, this.more],
      [this.a10Btn, this.more10],
      [this.maxBtn, this.toMost],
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
  private toMost(): void {
    const most = Math.min(this.most, this.within());
    if (this.value === most) this.say(this.maxTips);
    else this.change(most);
  }
  private onTyped(): void {
    const typed = Number.parseInt(this.edit?.string ?? '', 10) || this.least;
    if (typed > this.most) this.say(this.maxTips);
    this.change(typed);
  }

  private step(by: number): void {
    if (by < 0 && this.value <= this.least) this.say(MIN_TIPS);
    else if (by > 0 && this.value >= this.most) this.say(this.maxTips);
    else this.change(this.value + by);
  }

  private change(wanted: number): void {
    this.num = wanted;
    this.dispatchEvent(MultOptGroupTypes.NumberChanged, this.value);
  }

  private say(tips: string): void {
    if (clock.now() < this.quietUntil) return;
    this.quietUntil = clock.now() + TIPS_INTERVAL;
    PopMgr.Ins.show(i18n(tips));
  }
}
