import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpView } from '#module/hangup/views';

/** What has opened so for this player on this device. */
const SEEN = 'ActivityOpenedOnce';
/** Newcomers play undisturbed until they have passed so many stages. */
const QUIET_STAGES = 10;

/** Screens of activities that open without being asked for: at most one in a visit, and each once for a player. */
export class OpensByItself {
  private hasOpened = false;

  /** A new visit begins. */
  reset(): void {
    this.hasOpened = false;
  }

  /** Opens it when the player has nothing else before him. `dataOf` answers nothing when it is over by then. */
  show<D>(view: ViewRef<D>, key: string, dataOf: () => D | undefined): void {
    const { record = 0 } = HangUpModule.Ins.challengeInfo ?? {};
    if (this.hasOpened || record < QUIET_STAGES || this.seen.includes(key)) return;
    this.hasOpened = true;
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
