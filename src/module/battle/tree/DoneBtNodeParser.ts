import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

/** Lets the next entity act while the rest of this skill is still being shown. */
export class DoneBtNodeParser extends EffectActionBtNodeParser {
  override doActionOnce(): void {
    this.cast.isDone = true;
    this.blackboard.skillPlayDone(this.cast.sourceId, this.cast.skillId);
  }
}
