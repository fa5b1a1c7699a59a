import { BaseBulletBtNodeParser } from './BaseBulletBtNodeParser';

/** Hits the targets at once, without a bullet. */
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
