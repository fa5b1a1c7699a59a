import { OS } from '#engine/host/Device';
import { LogMgr } from '#runtime/LogMgr';
import { BaseSDK } from './BaseSDK';
import { NativeCaller, NativeCallerEventType } from './NativeCaller';
import type { Command, SdkFacade } from './SdkInterface';

/** The client inside the native app's shell. The shell answers by callbacks only. */
export class NativeSdk extends BaseSDK {
  override init(facade: SdkFacade): void {
    super.init(facade);
    LogMgr.log('初始化NativeSDK');
    NativeCaller.Ins.addListener(NativeCallerEventType.Received, this.callJS, this);
    this.tell('goInit');
  }

  override login(): void {
    this.tell('goLogin');
  }

  override switchAccount(): void {
    this.tell('goSwitchUser');
  }

  /** The text already contains its `method`. */
  override purchase(text: string): void {
    NativeCaller.Ins.call(text);
  }

  override openURL(url: string): void {
    this.tell('openURL', { url });
  }

  override copyToClipBoard(content: string): void {
    this.tell('copyToClipBoard', { content });
  }

  override gameReport(data: { type: string; data: object }): void {
    this.tell('invokeLog', { data });
  }

  override cmd(params: Command): void {
    this.tell('executeCommand', { params });
  }

  override restart(): void {
    this.tell('restart');
  }

  override minGame(params: object): void {
    this.tell('minGame', { params });
  }

  override exitGame(): void {
    this.tell('exitGame');
  }

  /** The channels keep one setting for all native apps, under this code. */
  override getOsCode(): number {
    return OS.Android;
  }

  /** A callback of the shell. The text may hold a login's token, so only the method is logged. */
  override callJS(_sender: unknown, [text]: unknown[]): void {
    let record: Record<string, unknown> | undefined;
    try {
      record = JSON.parse(String(text));
    } catch {
      // Not logged, as the parser's error would quote the text.
    }
    const method = record?.method;
    if (!record || typeof method !== 'string') {
      LogMgr.logError('The shell sent a callback that cannot be read');
      return;
    }
    LogMgr.log('收到了sdk回调', method);
    this.facade?.jscb(method, record);
  }

  private tell(method: string, fields: object = {}): void {
    NativeCaller.Ins.call(JSON.stringify({ method, ...fields }));
  }
}
