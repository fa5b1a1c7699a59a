import { PerformType } from '#core/constant/ClientEnum';
import { SceenRecordMgr, SceenRecordMgrEvents } from '#core/sdk/SceenRecordMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { HomePart } from './HomePart';

const { Start, End, Error: Failed } = SceenRecordMgrEvents;

/** Starts and stops recording the screen, on hosts that support it. */
export class RecordButton extends HomePart {
  private readonly ui = this.parts({ btn_record: CommonButtonComponent, lb_recordTime: Label });
  private lastTap = 0;

  override init(node: Node): void {
    super.init(node);
    this.ui.btn_record.node.active = SDKMgr.Ins.getPerformConfig(PerformType.SceneRecord, 0) === 1;
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_record, this.handleTap);
    for (const event of [Start, End, Failed]) this.hear(SceenRecordMgr.Ins, event, this.draw);
    // The recording goes on, and may end, while another main screen is open.
    this.draw();
  }

  private handleTap(): void {
    const now = TimerManager.getServerTime();
    if (now <= this.lastTap + 1) {
      PopMgr.Ins.show(i18n('按钮点击频繁'));
      return;
    }
    this.lastTap = now;
    if (SceenRecordMgr.Ins.isRecording) SceenRecordMgr.Ins.stopRecord();
    else SceenRecordMgr.Ins.startRecord();
  }

  private draw(): void {
    const { isRecording } = SceenRecordMgr.Ins;
    this.ui.btn_record.setIcon(`hangup/ui/common_icon_${isRecording ? 'tingzhi' : 'luxiang'}`);
    if (isRecording) this.timers.every(1, this.drawTime);
    else this.timers.stop(this.drawTime);
    this.drawTime();
  }

  private drawTime(): void {
    const { isRecording, seconds } = SceenRecordMgr.Ins;
    this.ui.lb_recordTime.string = isRecording ? TimerManager.getFormatBySecond1(seconds) : '';
  }
}
