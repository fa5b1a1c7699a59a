import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { WorkInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetWorkEnd } from '#proxy/proto/FriendProto';
import { Dictionary } from '#runtime/Dictionary';
import { LogMgr } from '#runtime/LogMgr';

const CACHE = 'FriendPetGrabInfoCache';

/** The robberies that the player knows of, and whether he has looked at the list of those to pay back. */
export class PetGrabs {
  private seen: Dictionary<string, boolean> | undefined;

  load(): void {
    this.seen = UserCacheMgr.Ins.getData<Dictionary<string, boolean>>(CACHE, Dictionary) ?? new Dictionary();
    this.save();
  }

  save(): void {
    if (this.seen) UserCacheMgr.Ins.saveData(CACHE, this.seen);
  }

  clear(): void {
    this.seen = undefined;
  }

  /** Whether there is one that he hasn't seen. */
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
