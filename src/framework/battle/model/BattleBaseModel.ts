import { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import type { BattleEntityData } from '../data/BattleDataDefine';
import type { EffectManager } from '../effect/EffectManager';
import { BattlePace } from './BattlePace';

/**
 * Base of all figures on the field. It draws nothing itself and implements every method, so it can also represent a
 * fighter without a model.
 */
export class BattleBaseModel extends Component {
  /** Nodes at places of the body: below it, behind it, at its feet, where it is hit, and at its head. */
  bottomNode: Node | undefined;
  backNode: Node | undefined;
  rootNode: Node | undefined;
  hitNode: Node | undefined;
  topNode: Node | undefined;
  /** Speed of its animations. */
  protected readonly pace = new BattlePace();
  private record: BattleEntityData | undefined;
  private isHidden = false;

  get timeScale(): number {
    return this.pace.speed;
  }

  get isBackground(): boolean {
    return this.isHidden;
  }
  set isBackground(value: boolean) {
    if (value === this.isHidden) return;
    this.isHidden = value;
    this.onBackgroundChanged();
  }

  getData(): BattleEntityData | undefined {
    return this.record;
  }

  setData(record: BattleEntityData | undefined): void {
    this.record = record;
    this.onDataChanged();
  }

  setTimeScale(scale: number): void {
    this.pace.speed = scale;
    this.onTimeScaleChanged();
  }

  initWithUILayer(_layer: Node): void {}
  tigger(_trigger: string, _timeScale?: number, _resetAfter?: boolean, _value?: unknown): void {}
  playHit(_trigger: string, _timeScale?: number, _resetAfter?: boolean, _value?: unknown): void {}
  playDying(_effects: EffectManager): void {}
  playRevived(): void {}

  play(): void {
    this.pace.isPaused = false;
  }

  pause(): void {
    this.pace.isPaused = true;
  }

  reset(): void {}

  /** Called when the figure is shown. */
  protected onEnter(): void {}
  /** Called when the figure is hidden. */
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
}
