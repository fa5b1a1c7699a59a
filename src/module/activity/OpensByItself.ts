import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { ServerDate } from '#core/utils/time/ServerDate';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpView } from '#module/hangup/views';
import { PlayerModule } from '#module/player/PlayerModule';

/** What has opened so for this player on this device. */
const SEEN = 'ActivityOpenedOnce';
/** Newcomers play undisturbed until they have passed so many stages. */
const QUIET_STAGES = 10;

/**
 * Screens of activities that open without being asked for: at most one in a visit, none on a player's first day, and each
 * once.
 */
export class OpensByItself {
  private hasOpened = false;

  /** A new visit begins. */
  reset(): void {
    this.hasOpened = false;
  }

  /** Whether one may still open in this visit. */
  get isFree(): boolean {
    const { record = 0 } = HangUpModule.Ins.challengeInfo ?? {};
    if (this.hasOpened || record < QUIET_STAGES) return false;
    const firstDay = ServerDate.of(PlayerModule.Ins.playerInfo?.createDt ?? 0);
    return ServerClock.Ins.serverTime(false) >= firstDay.at([24]);
  }

  /** For a screen that opens in a way of its own: answers whether it is its turn, which no other has then. */
  take(): boolean {
    if (!this.isFree) return false;
    this.hasOpened = true;
    return true;
  }

  /** Opens it when the player has nothing else before him. `dataOf` answers nothing when it is over by then. */
  show<D>(view: ViewRef<D>, key: string, dataOf: () => D | undefined): void {
    if (this.seen.includes(key) || !this.take()) return;
    const data = () => {
      const told = dataOf();
      if (told) UserCacheMgr.Ins.saveData(SEEN, [...this.seen, key]);
      else this.hasOpened = false;
      return told;
    };
    MomentMgr.Ins.show(view, { rank: MomentRank.Offer, over: HangUpView, data });
  }

  private get seen(): readonly string[] {
    return UserCacheMgr.Ins.getData<string[]>(SEEN) ?? [];
  }
}
