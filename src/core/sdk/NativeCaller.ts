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
  /** Set by us: takes the shell's texts. */
  onReceived?: (text: string) => void;
}

/** The way into the native app's shell and back. Each call and each answer is one JSON text with a `method`. */
export class NativeCaller extends Listener<Record<NativeCallerEventType, [text: string]>> {
  static get Ins(): NativeCaller {
    return single(NativeCaller);
  }

  /** Nothing on other hosts. */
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
