import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { StoryMgr } from './StoryMgr';

const CACHE = 'StoryRecord';

/** Remembers which stories the player has seen. */
@MVCRegister
export class StoryModule extends BaseModule {
  static get Ins(): StoryModule {
    return single(StoryModule);
  }

  private played = new Set<number>();

  override onEnterGame(): void {
    this.loadCacheData();
  }

  override onExitGame(): void {
    StoryMgr.Ins.forget();
    this.clearCacheData();
  }

  isRecord(id: number): boolean {
    return this.played.has(id);
  }

  record(id: number): void {
    if (id <= 0 || this.played.has(id)) return;
    this.played.add(id);
    this.saveCacheData();
  }

  override loadCacheData(): void {
    const ids = UserCacheMgr.Ins.getData<unknown>(CACHE);
    this.played = new Set(Array.isArray(ids) ? ids.map(Number) : []);
  }

  override saveCacheData(): void {
    UserCacheMgr.Ins.saveData(CACHE, [...this.played]);
  }

  override clearCacheData(): void {
    this.played = new Set();
  }
}
