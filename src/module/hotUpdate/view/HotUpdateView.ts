import { AgentConfig } from '#core/agent/AgentConfig';
import { HotUpdateEventType } from '#core/hotUpdate/HotUpdateEventType';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseView } from '#framework/view/base/BaseView';
import { i18n } from '#runtime/i18n';

/** Shows the progress of an update of the native app, which ends with a restart. */
export class HotUpdateView extends BaseView {
  override skinName = 'login/prefabs/view/hotUpdate/hotUpdateView';
  private readonly ui = this.parts({
    updateGroup: Node,
    updateProgressBar: ProgressBar,
    percentText: Label,
    sizeText: Label,
    updateInfo: Label,
    cur_version_lb: Label,
    retryBtn: Node,
  });

  override updateView(): void {
    const { packageVer, resourceVer } = AgentConfig.Ins;
    this.ui.updateInfo.string = i18n('检查更新中. . .');
    this.ui.cur_version_lb.string = `${packageVer}_${resourceVer}`;
    this.ui.updateGroup.active = true;
    this.showProgress(0, '0%', '---');
  }

  override addEvents(): void {
    this.hear(this.ui.retryBtn, TouchType.TOUCH_END, this.onRetry);
    const updates = HotUpdateMgr.Ins;
    if (!updates) return;
    this.hear(updates, HotUpdateEventType.HotUpdateFail, this.onFail);
    this.hear(updates, HotUpdateEventType.HotUpdateSuccess, this.onSuccess);
    this.hear(updates, HotUpdateEventType.UpdateProgression, this.onProgress);
    // Started last, as this call may already dispatch the first events.
    updates.startUpdate(AgentConfig.Ins.resourceVer);
  }

  private onFail(message: string): void {
    this.ui.updateInfo.string = message;
  }

  private onSuccess(message: string): void {
    this.ui.updateInfo.string = message;
    this.ui.percentText.string = '100%';
    this.ui.updateProgressBar.progress = 1;
  }

  private onProgress(part: number, size: string): void {
    if (Number.isNaN(part)) {
      this.showProgress(0, '0%', '');
      return;
    }
    const percent = Math.min(Math.floor(part * 10000) / 100, 100);
    this.showProgress(part, `${percent}%`, size);
    this.ui.updateInfo.string = i18n('正在更新中...');
  }

  private onRetry(): void {
    HotUpdateMgr.Ins?._retry();
  }

  private showProgress(part: number, percent: string, size: string): void {
    this.ui.updateProgressBar.progress = part;
    this.ui.percentText.string = percent;
    this.ui.sizeText.string = size;
  }
}
