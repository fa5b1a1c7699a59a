import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

interface ActData {
  /** What the caster does: `attack`, `skill` or `skill2`. */
  readonly Action: string;
  readonly Speed: number;
}

/** Lets the caster act; what follows needn't wait for it. */
export class ActBtNodeParser extends EffectActionBtNodeParser<ActData> {
  constructor(data: Partial<ActData>, cast: SkillCast) {
    super(data, cast, { Action: 'attack', Speed: 1 });
  }

  override doActionOnce(): void {
    const { Action, Speed } = this._data;
    // Afterwards he moves at his usual pace.
    this.blackboard.playAction(this.cast.sourceId, Action, Speed, true);
  }
}
