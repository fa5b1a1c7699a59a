import { loadingTips } from '#core/constant/loadingTips';
import { Widget } from '#engine/layout/Widget';
import { Label } from '#engine/text/Label';
import { SubView } from '#framework/view/base/SubView';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';
import { i18n } from '#runtime/i18n';
import { Mathf } from '#runtime/Mathf';
import { RandomUtils } from '#runtime/RandomUtils';
import { UpdateMgr } from '#runtime/UpdateMgr';

const speedUp = EaseUtils.GetEaseFun(EaseType.InCirc);

/** Covers a battle until it is there: a bar that runs by itself, and tips to read meanwhile. */
export class BattleLoading extends SubView<() => void> {
  /** Seconds from one tip to the next. */
  static readonly FunnyTipSwitchTime = 2.5;
  /** How fast the bar comes near to the level at which it waits. */
  static readonly FakerSpeed = 0.35;
  static readonly FixRate = 0.85;
  /** Seconds in which the last stretch gathers speed, and for which the full bar stays. */
  static readonly ToEndTime = 0.25;
  static readonly CompleteDelayTime = 0.3;
  static readonly GameTips = loadingTips;

  private readonly ui = this.parts({ bar: Widget, percentText: Label, tipText: Label });
  private progress = 0;
  /** In ten-thousandths, as it was written last. */
  private written = -1;
  private isFinishing = false;
  private finishTime = 0;
  private stillToFill = 0;
  private holdTime = 0;
  private tip = 0;
  private tipTime = 0;
  private onStart: (() => void) | undefined;
  private onDone: (() => void) | undefined;

  override initRunData(): void {
    this.setMargin(1);
  }

  override updateView(startCallback?: () => void): void {
    this.onStart = startCallback;
    this.isFinishing = false;
    this.startProgress();
  }

  /** The battle is there: the bar runs full. */
  toFinish(doneCallback?: () => void): void {
    this.onDone = doneCallback;
    this.isFinishing = true;
    this.finishTime = 0;
    this.stillToFill = 1 - this.progress;
  }

  override onClose(): void {
    this.stopProgress();
    const { onDone } = this;
    this.onDone = undefined;
    onDone?.();
  }

  onLateUpdate(dt: number): void {
    if (dt <= 0) return;
    this.tipTime += dt;
    if (this.tipTime > BattleLoading.FunnyTipSwitchTime) {
      this.tipTime = 0;
      this.caseNextTips();
    }
    if (!this.isFinishing) {
      const left = Mathf.clamp(BattleLoading.FixRate - this.progress, 0, 1);
      this.progress += Mathf.clamp(dt * left * BattleLoading.FakerSpeed, 0, 1);
    } else if (this.progress < 1) {
      this.finishTime += dt;
      const part = speedUp(Mathf.clamp(this.finishTime / BattleLoading.ToEndTime, 0, 1));
      this.progress = Math.min(this.progress + part * this.stillToFill, 1);
    } else {
      this.holdTime -= dt;
      if (this.holdTime < 0) this.stopProgress();
    }
    this.updateProgress();
  }

  private startProgress(): void {
    this.progress = 0;
    this.written = -1;
    this.tipTime = 0;
    this.holdTime = BattleLoading.CompleteDelayTime;
    this.caseNextTips(true);
    UpdateMgr.addLateUpdateHandler(this);
    this.setMargin(1);
    const { onStart } = this;
    this.onStart = undefined;
    onStart?.();
  }

  private stopProgress(): void {
    UpdateMgr.removeLateUpdateHandler(this);
  }

  private caseNextTips(isRandom = false): void {
    const { GameTips } = BattleLoading;
    const next = isRandom ? RandomUtils.getRandomInt(0, GameTips.length - 1) : this.tip + 1;
    this.tip = next % GameTips.length;
    this.ui.tipText.string = i18n(GameTips[this.tip]);
  }

  private updateProgress(): void {
    this.setMargin(1 - Mathf.clamp(this.progress, 0, 1));
    const written = Math.floor(10_000 * this.progress);
    if (written === this.written) return;
    this.written = written;
    const digits = (value: number) => String(value).padStart(2, '0');
    this.ui.percentText.string = `(${digits(Math.floor(written / 100))}.${digits(written % 100)}%)`;
  }

  /** The part of the bar's room that stays free on the right. */
  private setMargin(part: number): void {
    const margin = `${Math.round(part * 10_000) / 100}%` as const;
    if (this.ui.bar.right !== margin) this.ui.bar.right = margin;
  }
}
