import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { ServerDate } from '#core/utils/time/ServerDate';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import type { ViewRef } from '#framework/view/viewRef';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpView } from '#module/hangup/views';
import { PlayerModule } from '#module/player/PlayerModule';

/** Key of the screens that have opened by themselves for this player on this device. */
const OPENED_KEY = 'ActivityOpenedOnce';
/** Number of stages that a newcomer plays undisturbed. */
const QUIET_STAGES = 10;

/**
 * Opens screens of activities without a request of the player: each of them once, at most one in a visit, and none on
 * the player's first day.
 */
export class OpensByItself {
  private hasOpened = false;
  /** The screen that waits for its turn. */
  private waiting: { readonly name: string; readonly key: string } | undefined;

  /** A new visit begins. */
  reset(): void {
    this.hasOpened = false;
    this.waiting = undefined;
  }

  /** Whether a screen may still open by itself in this visit. */
  get isFree(): boolean {
    const { record = 0 } = HangUpModule.Ins.challengeInfo ?? {};
    if (this.hasOpened || record < QUIET_STAGES) return false;
    const firstDay = ServerDate.of(PlayerModule.Ins.playerInfo?.createDt ?? 0);
    return ServerClock.Ins.serverTime(false) >= firstDay.at([24]);
  }

  /** Uses up the one opening of this visit. Returns false if there is none, and the screen must not open. */
  take(): boolean {
    if (!this.isFree) return false;
    this.hasOpened = true;
    return true;
  }

  /** Opens a screen as soon as nothing else is open. `dataOf` returns undefined if its activity is over by then. */
  show<D>(view: ViewRef<D>, key: string, dataOf: () => D | undefined): void {
    if (this.openedKeys.includes(key) || !this.take()) return;
    this.waiting = { name: view.name, key };
    const data = () => {
      const viewData = this.openedKeys.includes(key) ? undefined : dataOf();
      if (viewData) this.noteOpened(key);
      else this.hasOpened = false;
      return viewData;
    };
    MomentMgr.Ins.show(view, { rank: MomentRank.Offer, over: HangUpView, data });
  }

  /** The player has opened a screen. If it waits for its turn, it needn't open again. */
  noteVisit({ name }: ViewRef<unknown>): void {
    if (this.waiting?.name === name) this.noteOpened(this.waiting.key);
  }

  private noteOpened(key: string): void {
    this.waiting = undefined;
    UserCacheMgr.Ins.saveData(OPENED_KEY, [...this.openedKeys, key]);
  }

  private get openedKeys(): readonly string[] {
    return UserCacheMgr.Ins.getData<string[]>(OPENED_KEY) ?? [];
  }
}
