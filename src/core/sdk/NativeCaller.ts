import { page } from '#engine/host/page';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

export enum NativeCallerEventType {
  /** [JSON text with a `method`] */
  Received = 0,
}

/** The native shell's end of the bridge. */
interface NativeBridge {
  call(text: string): void;
  /** Set by the client: receives the shell's texts. */
  onReceived?: (text: string) => void;
}

/** Exchanges messages with the native app's shell. Each message is a JSON text with a `method`. */
export class NativeCaller extends Listener<Record<NativeCallerEventType, [text: string]>> {
  static get Ins(): NativeCaller {
    return single(NativeCaller);
  }

  /** Undefined on other hosts. */
  private readonly bridge: NativeBridge | undefined = page.NativeCaller;

  constructor() {
    super();
    if (!this.bridge) return;
    this.bridge.onReceived = (text) => this.dispatchEvent(NativeCallerEventType.Received, text);
  }

  call(text: string): void {
    this.bridge?.call(text);
  }
}
