import { audioEngine } from '#engine/audio/AudioEngine';
import { engine } from '#engine/Engine';
import { AppEvent, app } from '#engine/host/App';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

/** Milliseconds in the background after which the player won't be back in a moment. */
const GONE = 60_000;

/** What the game does without while nobody looks at it: sound, and the memory of all that doesn't show. */
class Absence {
  private isSaving = false;
  private timer = 0;

  /** To be called once. */
  watch(): void {
    app.addListener(AppEvent.Hide, () => {
      this.hush();
      this.timer = clock.after(GONE, () => this.giveBack());
    });
    app.addListener(AppEvent.Show, () => {
      clock.cancel(this.timer);
      this.hush();
    });
  }

  /** Whether the screen says no more than that power is saved. */
  set savesPower(value: boolean) {
    this.isSaving = value;
    this.hush();
    if (value) this.giveBack();
  }

  private hush(): void {
    audioEngine.muted = this.isSaving || app.isHidden;
  }

  private giveBack(): void {
    UIMgr.Ins.clearInstanceCacheStore(false);
    ResourceManager.sInstance.releaseUnused();
    engine.forgetPictures();
  }
}

export const absence = new Absence();
