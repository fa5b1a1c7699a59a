import { loadingTips } from '#core/constant/loadingTips';
import { GuessedProgress } from '#core/utils/GuessedProgress';
import { Widget } from '#engine/layout/Widget';
import { Label } from '#engine/text/Label';
import { SubView } from '#framework/view/base/SubView';
import { i18n } from '#runtime/i18n';
import { RandomUtils } from '#runtime/RandomUtils';
import { UpdateMgr } from '#runtime/UpdateMgr';

/** Covers a battle until it has loaded, with a progress bar that is only estimated, and with tips. */
export class BattleLoading extends SubView<() => void> {
  /** Seconds from one tip to the next. */
  static readonly FunnyTipSwitchTime = 2.5;
  /** Seconds for which the full bar stays. */
  static readonly CompleteDelayTime = 0.3;
  static readonly GameTips = loadingTips;

  private readonly ui = this.parts({ bar: Widget, percentText: Label, tipText: Label });
  private readonly progress = new GuessedProgress(BattleLoading.CompleteDelayTime);
  private tip = 0;
  private tipTime = 0;
  private onStart: (() => void) | undefined;
  private onDone: (() => void) | undefined;

  override initRunData(): void {
    this.setMargin(1);
  }

  override updateView(startCallback?: () => void): void {
    this.onStart = startCallback;
    this.startProgress();
  }

  /** Fills the bar, once the battle has loaded. `doneCallback` is called when the panel closes. */
  toFinish(doneCallback?: () => void): void {
    this.onDone = doneCallback;
    this.progress.finish();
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
    if (this.progress.step(dt)) this.stopProgress();
    this.updateProgress();
  }

  private startProgress(): void {
    this.progress.start();
    this.tipTime = 0;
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
    this.setMargin(1 - this.progress.value);
    this.ui.percentText.string = this.progress.text;
  }

  /** Sets the empty part of the bar, on its right. */
  private setMargin(part: number): void {
    const margin = `${Math.round(part * 10_000) / 100}%` as const;
    if (this.ui.bar.right !== margin) this.ui.bar.right = margin;
  }
}
