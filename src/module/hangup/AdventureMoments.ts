import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { isBossStage } from '#rules/growth/adventure';
import { addWins, progressOf } from './awayWins';
import type { HangUpModule } from './HangUpModule';
import { HangUpModuleEventType } from './HangUpModuleEventType';
import type { OfflineProgress } from './view/earnings/HangupBattleOfflineRewardView';
import type { StageWon } from './view/stage/HangupBattleResultView';
import {
  HangUpView,
  HangupBattleOfflineRewardView,
  HangupBattleResultView,
  HangupSectionPassView,
} from './views';

/**
 * Shows the adventure's celebrations. While the player is on another screen, the bottom menu reports victories and the
 * welcome waits. Each boss is celebrated once, as the team fights the boss of the last stage again and again.
 */
export class AdventureMoments {
  /** Stage of the last celebrated boss. */
  private celebratedStage = 0;

  constructor(private readonly store: HangUpModule) {}

  /** From now on, no moments are shown during a boss fight. */
  begin(): void {
    this.celebratedStage = 0;
    MomentMgr.Ins.holdWhile(HangUpView, () => {
      const { challengeInfo, battleData } = this.store;
      const { sectionId: stage = 0, record = 0 } = challengeInfo ?? {};
      // Without a battle, the boss either comes next or has just been beaten.
      return (
        isBossStage(stage) && stage > record && (battleData.uuid !== '' || stage !== this.celebratedStage)
      );
    });
  }

  /**
   * Tells what the team has won while the player was away, by the server's record of the absence. Without one, tells
   * what the player hasn't read yet, as when the page was loaded again.
   */
  welcome(record?: OfflineProgress['s2c']): void {
    const { store } = this;
    if (record) {
      // If the panel is open, it already shows the earlier wins.
      const earlier = UIMgr.Ins.isOpen(HangupBattleOfflineRewardView) ? undefined : store.cacheVo.untold;
      store.rememberUntold(addWins(earlier, record, store.section));
    }
    const { untold } = store.cacheVo;
    if (!untold) return;
    const isUntold = () => store.cacheVo.untold === untold;
    MomentMgr.Ins.show(HangupBattleOfflineRewardView, {
      rank: MomentRank.Welcome,
      over: HangUpView,
      data: () => (isUntold() ? progressOf(untold) : undefined),
      onSeen: () => {
        if (isUntold()) store.rememberUntold(undefined);
      },
    });
  }

  celebrate(victory: StageWon): void {
    const isKnown = victory.sectionID <= (this.store.challengeInfo?.record ?? 0);
    if (isKnown || victory.sectionID === this.celebratedStage) return;
    this.celebratedStage = victory.sectionID;
    const moment = { rank: MomentRank.Result, over: HangUpView };
    MomentMgr.Ins.show(HangupBattleResultView, {
      ...moment,
      data: () => victory,
      tell: () => this.store.dispatchEvent(HangUpModuleEventType.WonElsewhere, victory.sectionID),
    });
    // Needs no message, as the one about the victory is enough.
    MomentMgr.Ins.show(HangupSectionPassView, { ...moment, tell: () => {} });
  }
}
