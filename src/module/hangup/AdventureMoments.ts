import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { isBossStage } from '#rules/growth/adventure';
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
 * What the adventure celebrates. Who is elsewhere reads of a victory in the bottom menu; his welcome waits for him. A
 * boss counts once: whoever stands at the last stage beats the same one all day.
 */
export class AdventureMoments {
  /** The stage of the boss who has fallen last. */
  private fallen = 0;

  constructor(private readonly store: HangUpModule) {}

  /** From here on nothing hides a boss, from his warning to his fall. */
  begin(): void {
    this.fallen = 0;
    MomentMgr.Ins.holdWhile(HangUpView, () => {
      const { challengeInfo, battleData } = this.store;
      const { sectionId: stage = 0, record = 0 } = challengeInfo ?? {};
      // Between two battles he is either still to come, or has just been beaten.
      return isBossStage(stage) && stage > record && (battleData.uuid !== '' || stage !== this.fallen);
    });
  }

  welcome(journey: OfflineProgress): void {
    const moment = { rank: MomentRank.Welcome, over: HangUpView, data: () => journey };
    MomentMgr.Ins.show(HangupBattleOfflineRewardView, moment);
  }

  celebrate(victory: StageWon): void {
    const isKnown = victory.sectionID <= (this.store.challengeInfo?.record ?? 0);
    if (isKnown || victory.sectionID === this.fallen) return;
    this.fallen = victory.sectionID;
    const moment = { rank: MomentRank.Result, over: HangUpView };
    MomentMgr.Ins.show(HangupBattleResultView, {
      ...moment,
      data: () => victory,
      tell: () => this.store.dispatchEvent(HangUpModuleEventType.WonElsewhere, victory.sectionID),
    });
    // One word does for both.
    MomentMgr.Ins.show(HangupSectionPassView, { ...moment, tell: () => {} });
  }
}
