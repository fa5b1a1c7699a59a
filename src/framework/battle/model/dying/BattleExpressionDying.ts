import type { EffectManager } from '../../effect/EffectManager';
import { BattlePace } from '../BattlePace';
import type { DyingFighter } from '../fighter';

/** A death animation. It ends after a fixed time, whatever the fighter's skeleton does. */
export abstract class BattleExpressionDying {
  protected model: DyingFighter | undefined;
  private effects: EffectManager | undefined;
  private readonly pace = new BattlePace();
  private passed = 0;
  private isOver = false;

  /** Duration in seconds. */
  protected abstract readonly seconds: number;

  get isCompleted(): boolean {
    return this.isOver;
  }

  initAndPlay(model: DyingFighter, effects: EffectManager): void {
    this.model = model;
    this.effects = effects;
    this.passed = 0;
    this.isOver = false;
    this.pace.isPaused = false;
    this.begin(model);
  }

  update(dt: number): void {
    const { model } = this;
    if (!model || this.isOver || this.pace.isPaused) return;
    const before = this.passed;
    this.passed += dt * this.pace.timeScale;
    this.advance(model, before, this.passed);
    if (this.passed < this.seconds) return;
    this.isOver = true;
    this.model = undefined;
  }

  play(): void {
    this.pace.isPaused = false;
  }

  pause(): void {
    this.pace.isPaused = true;
  }

  setTimeScale(scale: number): void {
    this.pace.speed = scale;
  }

  /** Stops the animation, because the fighter is revived or replaced. */
  reset(): void {
    this.model = undefined;
    this.isOver = true;
  }

  clear(): void {
    this.reset();
    this.effects = undefined;
  }

  protected abstract begin(model: DyingFighter): void;

  protected abstract advance(model: DyingFighter, before: number, now: number): void;

  protected fade(model: DyingFighter): void {
    model.playDieAnimation();
    model.getUIInfo()?.playDieAnimation();
  }

  /** Shows an effect at an offset from the fighter's feet. */
  protected showEffect(name: string, { node }: DyingFighter, x = 0, y = 0): void {
    this.effects?.playOnce(name, node.x + x, node.y + y);
  }
}
