import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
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
  /** Value of `TimeMgr.timestamp` when the recording began; 0 while there is none. */
  private startTime = 0;

  get isRecording(): boolean {
    return this.startTime > 0;
  }

  /** Whole seconds since the recording began. */
  get seconds(): number {
    return this.isRecording ? Math.round(TimeMgr.timestamp - this.startTime) : 0;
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
    this.startTime = TimeMgr.timestamp;
    this.tell(SceenRecordMgrEvents.Start);
  }

  onSDKRecordFinishCallBack(): void {
    this.startTime = 0;
    this.tell(SceenRecordMgrEvents.End);
  }

  onSDKRecordErrorCallBack(): void {
    this.startTime = 0;
    this.tell(SceenRecordMgrEvents.Error);
  }

  private tell(event: SceenRecordMgrEvents): void {
    this.dispatchEvent(event, event);
  }
}
