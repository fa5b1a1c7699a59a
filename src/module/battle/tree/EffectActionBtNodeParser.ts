import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { SkillEffect } from '#framework/battle/effect/SkillEffect';
import { BaseNode, GOES_ON } from '#framework/battle/tree/BaseNode';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import type { BattleBlackboard } from '../BattleBlackboard';

/**
 * Base of the nodes that show something of a skill. `class Fade extends EffectActionBtNodeParser<FadeData>`; its kind
 * gets a name in `skillNodes.ts`. `_data` holds the skill data's settings, and the class's `defaults` for all others.
 * A node lasts `_duration` seconds of the battle; one that can't know that sets `_status` to `Complete` in `onUpdate`.
 */
export abstract class EffectActionBtNodeParser<D extends object = object> extends BaseNode {
  readonly _data: Readonly<D>;
  readonly _skillVoList: readonly BattleResVo[];
  readonly blackboard: BattleBlackboard;
  /** Seconds in the battle's time; below 0 if the node ends by its `_status`. */
  _duration = 0;
  /** Seconds since the node's start in the battle's time, including the present step. */
  protected passed = 0;
  private readonly effects: SkillEffect[] = [];

  constructor(
    data: Partial<D>,
    protected readonly cast: SkillCast,
    defaults?: D,
  ) {
    super();
    this._data = { ...defaults, ...data } as D;
    this._skillVoList = cast.results;
    this.blackboard = cast.blackboard as BattleBlackboard;
  }

  /** Called at the start. */
  doActionOnce(): void {}

  /** Called at each step, including the first, with the seconds since the last one in the battle's time. */
  onUpdate(_dt: number): void {}

  /** Called at the end, also when the battle drops the node. */
  onDestory(): void {}

  override getCostTime(): number {
    return Math.max(this._duration, 0);
  }

  /** Shows an effect until the node ends. Returns its id. */
  addEffect(effect: SkillEffect): number {
    this.effects.push(effect);
    return this.blackboard.effectMgr?.addEffect(effect) ?? 0;
  }

  /** Takes an effect off the node's list, without removing it from the field. */
  removeEffect(effect: SkillEffect): void {
    const place = this.effects.indexOf(effect);
    if (place >= 0) this.effects.splice(place, 1);
  }

  removeAllEffect(): void {
    for (const { id } of this.effects.splice(0)) if (id) this.blackboard.effectMgr?.removeEffect(id);
  }

  protected override onBegin(): void {
    this.doActionOnce();
  }

  protected override onAdvance(dt: number): number {
    this.passed += dt;
    this.onUpdate(dt);
    return this._duration < 0 || this.passed < this._duration ? GOES_ON : this.passed - this._duration;
  }

  protected override onEnd(): void {
    this.onDestory();
    this.removeAllEffect();
  }
}
