import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import type { Command } from './SdkInterface';

/** Each event is dispatched with itself as its value. */
export enum SceenRecordMgrEvents {
  WaitStart = 0,
  Start = 1,
  WaitEnd = 2,
  End = 3,
  Error = 4,
}

/** Records the screen, if a mini-game host can do so. The host reports the start and end of the recording. */
export class SceenRecordMgr extends Listener<Record<SceenRecordMgrEvents, [SceenRecordMgrEvents]>> {
  static get Ins(): SceenRecordMgr {
    return single(SceenRecordMgr);
  }

  /** Sends a command to the host. Set by `SDKMgr`. */
  tellHost: (command: Command) => void = () => {};
  private recording = false;

  get isRecording(): boolean {
    return this.recording;
  }

  startRecord(): void {
    this.tell(SceenRecordMgrEvents.WaitStart);
    this.tellHost({ type: 'GameRecorder', data: 'start' });
  }

  stopRecord(): void {
    this.tell(SceenRecordMgrEvents.WaitEnd);
    this.tellHost({ type: 'GameRecorder', data: 'stop' });
  }

  onSDKRecordStartCallBack(): void {
    this.recording = true;
    this.tell(SceenRecordMgrEvents.Start);
  }

  onSDKRecordFinishCallBack(): void {
    this.recording = false;
    this.tell(SceenRecordMgrEvents.End);
  }

  onSDKRecordErrorCallBack(): void {
    this.recording = false;
    this.tell(SceenRecordMgrEvents.Error);
  }

  private tell(event: SceenRecordMgrEvents): void {
    this.dispatchEvent(event, event);
  }
}
