import { loadingTips } from '#core/constant/loadingTips';
import { GuessedProgress } from '#core/utils/GuessedProgress';
import { Label } from '#engine/text/Label';
import { RichText } from '#engine/text/RichText';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { i18n } from '#runtime/i18n';
import { UpdateMgr } from '#runtime/UpdateMgr';

type Callback = (() => void) | undefined;

const TIP_LINE =
  '<outline color=#3a2616 width=2><color=#ffe9a8>小提示：</color><color=#ffffff>${0}</color></outline>';

/**
 * Loading screen for work of unknown length: `LoadingView.open(begin)`, then `toFinish(next)` once the work is done.
 * `next` runs after the full bar has been visible for a moment.
 */
export class LoadingView extends BaseView<Callback> {
  static readonly FunnyTipSwitchTime = 2.5;
  static readonly CompleteDelayTime = 0.3;

  override skinName = 'login/prefabs/view/loading/loadingView';
  override alwaysCache = true;
  private readonly ui = this.parts({ barFrame: ProgressBar, percentText: Label, tipText: RichText });
  private readonly progress = new GuessedProgress(LoadingView.CompleteDelayTime);
  private start: Callback;
  private done: Callback;
  private tip = 0;
  private tipTime = 0;

  static open(start?: () => void): void {
    UIMgr.Ins.open(LoadingView, UILayerType.Loading, start);
  }

  override initRunData(): void {
    this.ui.barFrame.progress = 0;
  }

  override updateView(start?: Callback): void {
    this.start = start;
    this.progress.start();
    this.tipTime = 0;
    this.showTip(Math.floor(Math.random() * loadingTips.length));
    UpdateMgr.Ins.addLateUpdateHandler(this);
    this.showProgress();
    const begin = this.start;
    this.start = undefined;
    begin?.();
  }

  toFinish(done?: () => void): void {
    this.done = done;
    this.progress.finish();
  }

  onLateUpdate(dt: number): void {
    if (!(dt > 0)) return;
    this.tipTime += dt;
    if (this.tipTime > LoadingView.FunnyTipSwitchTime) {
      this.tipTime = 0;
      this.showTip((this.tip + 1) % loadingTips.length);
    }
    const isOver = this.progress.step(dt);
    this.showProgress();
    if (isOver) this.close(false);
  }

  override onClose(): void {
    UpdateMgr.Ins.removeLateUpdateHandler(this);
    const { done } = this;
    this.done = undefined;
    done?.();
  }

  private showTip(index: number): void {
    this.tip = index;
    this.ui.tipText.string = i18n(TIP_LINE, i18n(loadingTips[index]));
  }

  private showProgress(): void {
    this.ui.barFrame.progress = this.progress.value;
    this.ui.percentText.string = this.progress.text;
  }
}
