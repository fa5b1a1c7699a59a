import { BaseBulletBtNodeParser } from './BaseBulletBtNodeParser';

/** The hit itself, without anything that flies. */
export class BulletImmediatelyBtNodeParser extends BaseBulletBtNodeParser {
  override doActionOnce(): void {
    this.intHitData();
    if (this._data.IsTriggerAffect) return;
    this.triggerAllHitEffectOneByOne();
    this.playShake();
    this.playSound();
  }

  override onUpdate(dt: number): void {
    this.onUpdateHit(dt);
  }
}
