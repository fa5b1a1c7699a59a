import { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { BattlePathUtils } from '../data/BattlePathUtils';
import { BattlePace } from '../model/BattlePace';
import { BattleEffectPool } from './BattleEffectPool';
import { EffectLayerBtType } from './EffectLayerBtType';
import type { SkillEffect } from './SkillEffect';

/** Shows the effects of one battle in three layers of its screen. */
export class EffectManager extends Component {
  static settings: readonly string[] = ['bottomLayer', 'topLayer', 'msgLayer'];

  bottomLayer!: Node;
  topLayer!: Node;
  msgLayer!: Node;
  private readonly effects = new Map<number, SkillEffect>();
  /** Removed effects that still play to their ends. */
  private readonly leaving: SkillEffect[] = [];
  private readonly pace = new BattlePace();
  private isHidden = false;
  private nextId = 1;

  /** Whether the battle is hidden. No effects are drawn then; only looping ones reappear afterwards. */
  get isBackground(): boolean {
    return this.isHidden;
  }
  set isBackground(value: boolean) {
    if (value === this.isHidden) return;
    this.isHidden = value;
    if (value) return;
    for (const effect of this.effects.values()) if (effect.isLoop) this.present(effect);
  }

  /** Loads effects before their first use, so that none is shown late. */
  prepare(paths: Iterable<string>): void {
    for (const path of paths) {
      if (BattleEffectPool.knows(path)) continue;
      const effect = BattleEffectPool.get(path);
      effect.prepare(this.topLayer);
      effect.giveBack();
    }
  }

  /** Shows an effect. Returns its id for the methods that move and remove it. */
  addEffect(effect: SkillEffect): number {
    effect.id = this.nextId++;
    this.effects.set(effect.id, effect);
    if (!this.isHidden) this.present(effect);
    return effect.id;
  }

  /** Plays a skill effect once, above the fighters. */
  playOnce(name: string, x: number, y: number): void {
    const effect = BattleEffectPool.get(BattlePathUtils.getSkillEffectPath(name));
    effect.position = { x, y };
    this.removeEffect(this.addEffect(effect));
  }

  setEffectPos(id: number, point: { readonly x: number; readonly y: number }): void {
    const effect = this.effects.get(id);
    if (effect) effect.position = point;
  }

  setEffectAngle(id: number, angle: number): void {
    const effect = this.effects.get(id);
    if (effect) effect.angle = angle;
  }

  /** Removes a looping effect at once. Any other plays to its end first. */
  removeEffect(id: number): void {
    const effect = this.effects.get(id);
    if (!effect) return;
    this.effects.delete(id);
    effect.leave();
    if (effect.isOver || this.isHidden) effect.giveBack();
    else this.leaving.push(effect);
  }

  override update(dt: number): void {
    const { leaving } = this;
    for (let i = leaving.length - 1; i >= 0; i--) {
      const effect = leaving[i];
      effect.age(dt * this.pace.timeScale);
      if (!effect.isOver) continue;
      leaving[i] = leaving[leaving.length - 1];
      leaving.pop();
      effect.giveBack();
    }
  }

  play(): void {
    this.pace.isPaused = false;
    this.applyPace();
  }

  pause(): void {
    this.pace.isPaused = true;
    this.applyPace();
  }

  setTimeScale(scale: number): void {
    this.pace.speed = scale;
    this.applyPace();
  }

  /** Drops all effects. */
  reset(): void {
    for (const effect of [...this.effects.values(), ...this.leaving]) effect.giveBack();
    this.effects.clear();
    this.leaving.length = 0;
  }

  clear(): void {
    this.reset();
  }

  override onDestroy(): void {
    this.reset();
  }

  private present(effect: SkillEffect): void {
    const { layer } = effect;
    const parent =
      layer === EffectLayerBtType.BOTTOM
        ? this.bottomLayer
        : layer === EffectLayerBtType.TOP
          ? this.topLayer
          : this.msgLayer;
    effect.show(parent, this.pace);
  }

  private applyPace(): void {
    for (const effect of this.effects.values()) effect.applyPace();
    for (const effect of this.leaving) effect.applyPace();
  }
}
