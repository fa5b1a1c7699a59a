import { AgentConfig } from '#core/agent/AgentConfig';
import { HotUpdateEventType } from '#core/hotUpdate/HotUpdateEventType';
import { HotUpdateMgr } from '#core/manager/HotUpdateMgr';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { i18n } from '#framework/runtime/i18n';
import { BaseView } from '#framework/view/base/BaseView';

/** How far the update of the native app is. It is left by the restart that follows. */
export class HotUpdateView extends BaseView {
  private readonly ui = this.parts({
    updateGroup: Node,
    updateProgressBar: ProgressBar,
    percentText: Label,
    sizeText: Label,
    updateInfo: Label,
    cur_version_lb: Label,
    retryBtn: Node,
  });

  constructor() {
    super();
    this.skinName = 'login/prefabs/view/hotUpdate/hotUpdateView';
  }

  override updateView(): void {
    const { packageVer, resourceVer } = AgentConfig.Ins;
    this.ui.updateInfo.string = i18n('检查更新中. . .');
    this.ui.cur_version_lb.string = `${packageVer}_${resourceVer}`;
    this.ui.updateGroup.active = true;
    this.showProgress(0, '0%', '---');
  }

  override addEvents(): void {
    const updates = HotUpdateMgr.Ins;
    updates?.addListener(HotUpdateEventType.HotUpdateFail, this.onFail, this);
    updates?.addListener(HotUpdateEventType.HotUpdateSuccess, this.onSuccess, this);
    updates?.addListener(HotUpdateEventType.UpdateProgression, this.onProgress, this);
    this.ui.retryBtn.on(TouchType.TOUCH_END, this.onRetry, this);
    // Its first answers may come within this call.
    updates?.startUpdate(AgentConfig.Ins.resourceVer);
  }

  override removeEvents(): void {
    const updates = HotUpdateMgr.Ins;
    updates?.removeListener(HotUpdateEventType.HotUpdateFail, this.onFail, this);
    updates?.removeListener(HotUpdateEventType.HotUpdateSuccess, this.onSuccess, this);
    updates?.removeListener(HotUpdateEventType.UpdateProgression, this.onProgress, this);
    this.ui.retryBtn.off(TouchType.TOUCH_END, this.onRetry, this);
  }

  private onFail(_sender: HotUpdateMgr, [message]: [string]): void {
    this.ui.updateInfo.string = message;
  }

  private onSuccess(_sender: HotUpdateMgr, [message]: [string]): void {
    this.ui.updateInfo.string = message;
    this.ui.percentText.string = '100%';
    this.ui.updateProgressBar.progress = 1;
  }

  private onProgress(_sender: HotUpdateMgr, [part, size]: [number, string]): void {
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
