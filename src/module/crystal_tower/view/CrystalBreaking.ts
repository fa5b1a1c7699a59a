import { tween } from '#engine/motion/Tween';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { SubView } from '#framework/view/base/SubView';
import { clock } from '#runtime/Clock';

const FADE = 0.2;
/** Both hurry. */
const SPEED = 1.5;
/** Milliseconds after which the rewards come, whatever has become of the animation. */
const PATIENCE = 5000;
/** Milliseconds from the first swing to the first blow. */
const FIRST_BLOW = 100;
/** Rounds of looped motions before the last one. */
const ROUNDS = 2;

/** In the dark, a miner breaks a crystal. */
export class CrystalBreaking extends SubView {
  private readonly ui = this.parts({ beat_crystal_model: GameSpine, beat_miner_model: GameSpine });
  private guard = 0;
  private blow = 0;
  private onBroken: (() => void) | undefined;

  get isOn(): boolean {
    return this.onBroken !== undefined;
  }

  /** `kind` is that of the crystal's table row. `onBroken` is called once, unless it is cleared before. */
  play(kind: number, onBroken: () => void): void {
    this.clear();
    this.onBroken = onBroken;
    const { root } = this;
    root.active = true;
    root.opacity = 1;
    tween(root).to(FADE, { opacity: 255 }).start();
    this.guard = clock.after(PATIENCE, () => this.finish());
    this.blow = clock.after(FIRST_BLOW, () => AudioMgr.Ins.playSound(AudioConfig.UI_DigCrystal));
    this.playCrystal(kind);
    this.playMiner();
  }

  /** Also for who doesn't want to wait. */
  finish(): void {
    const done = this.onBroken;
    this.onBroken = undefined;
    this.ui.beat_miner_model.node.active = false;
    this.stopWaiting();
    done?.();
  }

  /** The light comes back. */
  fadeOut(): void {
    const { root } = this;
    tween(root)
      .to(FADE, { opacity: 0 })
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
    clock.cancel(this.guard);
    clock.cancel(this.blow);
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
      if (rounds === ROUNDS) crystal.play('bao2', false, true);
      else if (rounds > ROUNDS) {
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
      if (rounds === ROUNDS) miner.play('qiao', false, true);
      else if (rounds > ROUNDS) this.finish();
    });
    miner.play('qiao', true, true);
  }
}
