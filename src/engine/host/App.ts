import { clock } from '#runtime/Clock';
import { Listener } from '#runtime/Listener';

export enum AppEvent {
  /** The player has gone to another page or app. */
  Hide = 1,
  Show = 2,
}

/** Reports when the game leaves the screen and when it comes back. Frames are paused meanwhile. */
export class App extends Listener<Record<AppEvent, []>> {
  private hidden = false;

  constructor(page: Document | undefined = globalThis.document) {
    super();
    page?.addEventListener('visibilitychange', () => this.setHidden(page.visibilityState === 'hidden'));
  }

  get isHidden(): boolean {
    return this.hidden;
  }

  /** Called directly by hosts without a page. */
  setHidden(hidden: boolean): void {
    if (hidden === this.hidden) return;
    this.hidden = hidden;
    clock.pauseFrames(hidden);
    this.dispatchEvent(hidden ? AppEvent.Hide : AppEvent.Show);
  }
}

export const app = new App();
