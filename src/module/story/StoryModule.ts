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
  /** Stories that couldn't be shown since the login. */
  private readonly missed = new Set<number>();

  override onEnterGame(): void {
    this.loadCacheData();
  }

  override onExitGame(): void {
    StoryMgr.Ins.forget();
    this.missed.clear();
    this.clearCacheData();
  }

  isRecord(id: number): boolean {
    return this.played.has(id);
  }

  /** Whether the tutorial needn't wait for a story: the player has seen it, or it couldn't be shown. */
  isOver(id: number): boolean {
    return this.isRecord(id) || this.missed.has(id);
  }

  miss(id: number): void {
    this.missed.add(id);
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
