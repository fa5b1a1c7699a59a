import { tween } from '#engine/motion/Tween';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { SubView } from '#framework/view/base/SubView';

const FADE_TIME = 0.2;
/** Speed of both animations. */
const SPEED = 1.5;
/** Seconds after which the rewards are shown, even if the animation hasn't ended. */
const ANIMATION_TIMEOUT = 5;
/** Seconds from the first swing to the first blow. */
const FIRST_BLOW_DELAY = 0.1;
/** Number of times that a motion is looped before the last one. */
const LOOPS = 2;

/** Animation of a miner who breaks a crystal, on a dark ground. */
export class CrystalBreaking extends SubView {
  private readonly ui = this.parts({ beat_crystal_model: GameSpine, beat_miner_model: GameSpine });
  private onBroken: (() => void) | undefined;

  get isOn(): boolean {
    return this.onBroken !== undefined;
  }

  /** `kind` is the code of the crystal's table row. `onBroken` is called once, unless `clear` is called before. */
  play(kind: number, onBroken: () => void): void {
    this.clear();
    this.onBroken = onBroken;
    const { root } = this;
    root.active = true;
    root.opacity = 1;
    tween(root).to(FADE_TIME, { opacity: 255 }).start();
    this.timers.after(ANIMATION_TIMEOUT, this.finish);
    this.timers.after(FIRST_BLOW_DELAY, () => AudioMgr.Ins.playSound(AudioConfig.UI_DigCrystal));
    this.playCrystal(kind);
    this.playMiner();
  }

  /** Ends the animation. The player can do so by a tap. */
  finish(): void {
    const done = this.onBroken;
    this.onBroken = undefined;
    this.ui.beat_miner_model.node.active = false;
    this.stopWaiting();
    done?.();
  }

  /** Removes the dark ground. */
  fadeOut(): void {
    const { root } = this;
    tween(root)
      .to(FADE_TIME, { opacity: 0 })
      .call(() => this.clear())
      .start();
  }

  clear(): void {
    this.onBroken = undefined;
    this.stopWaiting();
    this.root.active = false;
    this.ui.beat_crystal_model.source = '';
  }

  private stopWaiting(): void {
    this.timers.end();
    this.ui.beat_miner_model.setCompleteListener(null);
  }

  private playCrystal(kind: number): void {
    const { beat_crystal_model: crystal } = this.ui;
    const name = `commom_shuijing_0${kind}`;
    let rounds = 0;
    crystal.timeScale = SPEED;
    crystal.source = `crystal_tower/spine/${name}/${name}`;
    crystal.setCompleteListener(() => {
      rounds++;
      if (rounds === LOOPS) crystal.play('bao2', false, true);
      else if (rounds > LOOPS) {
        crystal.setCompleteListener(null);
        crystal.timeScale = 1;
        crystal.play('daiji', true);
      }
    });
    crystal.play('bao1', true, true);
  }

  private playMiner(): void {
    const { beat_miner_model: miner } = this.ui;
    let rounds = 0;
    miner.node.active = true;
    miner.timeScale = SPEED;
    miner.setCompleteListener(() => {
      rounds++;
      if (rounds === LOOPS) miner.play('qiao', false, true);
      else if (rounds > LOOPS) this.finish();
    });
    miner.play('qiao', true, true);
  }
}
