import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

interface ActData {
  /** The caster's animation: `attack`, `skill` or `skill2`. */
  readonly Action: string;
  readonly Speed: number;
}

/** Starts an animation of the caster. The next node doesn't wait for its end. */
export class ActBtNodeParser extends EffectActionBtNodeParser<ActData> {
  constructor(data: Partial<ActData>, cast: SkillCast) {
    super(data, cast, { Action: 'attack', Speed: 1 });
  }

  override doActionOnce(): void {
    const { Action, Speed } = this._data;
    // After the animation the speed is reset.
    this.blackboard.playAction(this.cast.sourceId, Action, Speed, true);
  }
}
