/*
 * Sets the caster's opacity at each step, on a straight line from a fixed start to `Opacity` over
 * `Time` seconds.
 */
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

const FULL = 255;

interface FadeData {
  readonly Opacity: number;
  readonly Time: number;
}

/** Fades the caster out or in. */
export class FadeBtNodeParser extends EffectActionBtNodeParser<FadeData> {
  private from = FULL;

  constructor(data: Partial<FadeData>, cast: SkillCast) {
    super(data, cast, { Opacity: FULL, Time: 0.2 });
    this._duration = this._data.Time;
  }

  override doActionOnce(): void {
    // The caster's present opacity is ignored: a goal of 0 starts at 255 and is at 127.5 halfway,
    // while 255 starts at 0.
    this.from = this._data.Opacity < FULL ? FULL : 0;
  }

  override onUpdate(): void {
    const { Opacity, Time } = this._data;
    const part = Time > 0 ? Math.min(1, this.passed / Time) : 1;
    this.blackboard.setEntityOpatity(this.cast.sourceId, this.from + (Opacity - this.from) * part);
  }
}
