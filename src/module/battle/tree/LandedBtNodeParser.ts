import { EffectActionBtNodeParser } from './EffectActionBtNodeParser';

/** Waits until everybody has been hit, however long that flies. */
export class LandedBtNodeParser extends EffectActionBtNodeParser {
  override _duration = -1;

  override onUpdate(): void {
    if (this._skillVoList.every(({ isLanded }) => isLanded)) this._duration = this.passed;
  }
}
