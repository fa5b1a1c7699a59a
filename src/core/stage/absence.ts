import { audioEngine } from '#engine/audio/AudioEngine';
import { engine } from '#engine/Engine';
import { AppEvent, app } from '#engine/host/App';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

/** Seconds in the background until memory is released, as the player may be back at once. */
const RELEASE_DELAY = 60;

/** Mutes the sound and releases unused memory while the player doesn't look at the game. */
class Absence {
  private isSaving = false;
  private timer = 0;

  /** Starts to watch whether the game is in the background. Must be called once. */
  watch(): void {
    app.addListener(AppEvent.Hide, () => {
      this.updateMute();
      this.timer = clock.after(RELEASE_DELAY, () => this.releaseMemory());
    });
    app.addListener(AppEvent.Show, () => {
      clock.cancel(this.timer);
      this.updateMute();
    });
  }

  /** Whether the power-saving screen hides the game. */
  set savesPower(value: boolean) {
    this.isSaving = value;
    this.updateMute();
    if (value) this.releaseMemory();
  }

  private updateMute(): void {
    audioEngine.muted = this.isSaving || app.isHidden;
  }

  private releaseMemory(): void {
    UIMgr.Ins.clearInstanceCacheStore(false);
    ResourceManager.sInstance.releaseUnused();
    engine.forgetPictures();
  }
}

export const absence = new Absence();
