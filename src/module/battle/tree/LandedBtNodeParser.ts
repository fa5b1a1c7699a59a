import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

/** Waits until all targets have been hit. */
export class LandedBtNodeParser extends EffectActionBtNodeParser {
  override _duration = -1;

  override onUpdate(): void {
    if (this._skillVoList.every(({ isLanded }) => isLanded)) this._duration = this.passed;
  }
}
