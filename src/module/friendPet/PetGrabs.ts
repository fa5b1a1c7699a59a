import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { WorkInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetWorkEnd } from '#proxy/proto/FriendProto';
import { Dictionary } from '#runtime/Dictionary';
import { LogMgr } from '#runtime/LogMgr';

const CACHE_KEY = 'FriendPetGrabInfoCache';

/** Remembers which pets were stolen from the player, and whether the player has seen that in the revenge list. */
export class PetGrabs {
  private seen: Dictionary<string, boolean> | undefined;

  load(): void {
    this.seen =
      UserCacheMgr.Ins.getData<Dictionary<string, boolean>>(CACHE_KEY, Dictionary) ?? new Dictionary();
    this.save();
  }

  save(): void {
    if (this.seen) UserCacheMgr.Ins.saveData(CACHE_KEY, this.seen);
  }

  clear(): void {
    this.seen = undefined;
  }

  /** Whether a pet was stolen that the player hasn't seen in the list. */
  get hasNews(): boolean {
    return this.seen !== undefined && [...this.seen].some(([, isSeen]) => !isSeen);
  }

  follow(works: Iterable<WorkInfo_FriendPet_S2C>): void {
    if (!this.seen) {
      LogMgr.logWarning('逻辑错误，未获取到petGrabInfo缓存信息前尝试增量更新');
      return;
    }
    for (const { reason, identity, baseInfo, endDt } of works) {
      const key = `${baseInfo?.playerId}_${endDt}`;
      const isRobbery = reason === PetWorkEnd.Rob && identity === PetIdentity.Master;
      if (isRobbery && !this.seen.contains(key)) this.seen.add(key, false);
    }
    this.save();
  }

  confirm(): void {
    if (!this.seen) return;
    for (const [key] of [...this.seen]) this.seen.setValue(key, true);
    this.save();
  }
}
