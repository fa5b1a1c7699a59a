import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { CommonModule } from '#module/common/CommonModule';
import { OrderCommendType } from '#module/common/OrderCommands';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { StoryMgr, StoryMgrEventType } from './StoryMgr';

const CACHE = 'StoryRecord';

/** Remembers which stories the player has seen. */
@MVCRegister
export class StoryModule extends BaseModule {
  static get Ins(): StoryModule {
    return single(StoryModule);
  }

  private played = new Set<number>();
  /** Stories that have ended since the login, even if they were closed early or couldn't be shown. */
  private readonly ended = new Set<number>();

  override onEnterGame(): void {
    this.loadCacheData();
    this.hear(StoryMgr.Ins, StoryMgrEventType.StoryEnd, this.showNext);
  }

  override onExitGame(): void {
    StoryMgr.Ins.forget();
    this.clearCacheData();
  }

  isRecord(id: number): boolean {
    return this.played.has(id);
  }

  /** Whether the tutorial needn't wait for a story any more. */
  isOver(id: number): boolean {
    return this.isRecord(id) || this.ended.has(id);
  }

  noteEnd(id: number): void {
    this.ended.add(id);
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
    this.ended.clear();
  }

  /** Shows what was still waiting after the last reward, such as new heroes. A battle comes first. */
  private showNext(): void {
    if (!BattleMgr.Ins.isInBattle()) CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0);
  }
}
