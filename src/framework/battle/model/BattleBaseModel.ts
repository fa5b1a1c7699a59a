import type { Pace } from '#engine/motion/Tween';
import { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import type { EffectManager } from '../effect/EffectManager';

/**
 * Base of whatever stands on the field. By itself it draws nothing and answers every call, so a bare node with it can
 * stand for somebody who has no looks.
 */
export class BattleBaseModel<T extends object = object> extends Component {
  /** Places on the body: below it, behind it, its feet, where it is hit, and its head. */
  bottomNode: Node | undefined;
  backNode: Node | undefined;
  rootNode: Node | undefined;
  hitNode: Node | undefined;
  topNode: Node | undefined;
  /** The clock of its motions; they stand still while it is paused. */
  protected readonly pace = { timeScale: 1 } satisfies Pace;
  private record: T | undefined;
  private speed = 1;
  private isHalted = false;
  private isHidden = false;

  get timeScale(): number {
    return this.speed;
  }

  get isBackground(): boolean {
    return this.isHidden;
  }
  set isBackground(value: boolean) {
    if (value === this.isHidden) return;
    this.isHidden = value;
    this.onBackgroundChanged();
  }

  getData(): T | undefined {
    return this.record;
  }

  setData(record: T | undefined): void {
    this.record = record;
    this.onDataChanged();
  }

  setTimeScale(scale: number): void {
    this.speed = scale;
    this.applyPace();
    this.onTimeScaleChanged();
  }

  initWithUILayer(_layer: Node): void {}
  tigger(_trigger: string, _timeScale?: number, _resetAfter?: boolean, _value?: unknown): void {}
  playHit(_trigger: string, _timeScale?: number, _resetAfter?: boolean, _value?: unknown): void {}
  playDying(_effects: EffectManager): void {}
  playRevived(): void {}

  play(): void {
    this.isHalted = false;
    this.applyPace();
  }

  pause(): void {
    this.isHalted = true;
    this.applyPace();
  }

  reset(): void {}

  /** The view comes into use. */
  protected onEnter(): void {}
  /** The view leaves use. */
  protected onExit(): void {}
  protected onDataChanged(): void {}
  protected onTimeScaleChanged(): void {}
  protected onBackgroundChanged(): void {}

  override onEnable(): void {
    this.onEnter();
  }

  override onDisable(): void {
    this.onExit();
  }

  private applyPace(): void {
    this.pace.timeScale = this.isHalted ? 0 : this.speed;
  }
}
