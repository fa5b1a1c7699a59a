import type { Asset } from '#engine/assets/Asset';
import { clock } from '#runtime/Clock';

/** An asset that stays loaded for a while after its last use. The record comes from the pool. */
export class DynamicAsset {
  key = '';
  asset: Asset | undefined;
  /** Milliseconds that the asset stays loaded after its last use. */
  cacheTiem = 0;
  /** Wall time of the last use, in milliseconds. */
  lastUseTimeStamp = 0;

  init(key: string, cacheTime: number): void {
    this.key = key;
    this.cacheTiem = cacheTime;
    this.updateTimeStamp();
  }

  updateTimeStamp(): void {
    this.lastUseTimeStamp = clock.now();
  }

  recover(): void {
    this.asset = undefined;
  }
}
