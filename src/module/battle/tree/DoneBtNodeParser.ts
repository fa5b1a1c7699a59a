import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

/** The next may act, whatever of this skill is still to be seen. */
export class DoneBtNodeParser extends EffectActionBtNodeParser {
  override doActionOnce(): void {
    this.cast.isDone = true;
    this.blackboard.skillPlayDone(this.cast.sourceId, this.cast.skillId);
  }
}
