import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { BattleResultView } from '#module/battle/views';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { LostAnswers } from '#module/net/LostAnswers';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { Timers } from '#runtime/Timers';
import type { CanyonModule } from './CanyonModule';
import { CanyonBattleView, CanyonFormationView, CanyonTalentView } from './views';

/** Seconds between two waves, until the tower has sunk, and between two checks for the server's answer. */
const [WAVE_INTERVAL, TOWER_SINK_TIME, ANSWER_CHECK_INTERVAL] = [1, 1.2, 0.1];

/** Begins one wave after another, as long as the player stays on the battle's screen. */
export class WaveCourse {
  private readonly timers = new Timers(this);
  /** True while an open panel delays the next wave. */
  private isDue = false;
  /** True while the next wave, requested from the battle's screen, hasn't arrived. */
  private isRequested = false;

  constructor(private readonly store: CanyonModule) {}

  stop(): void {
    this.timers.end();
    this.isDue = false;
  }

  /** Called at the end of a wave. Returns true: the battle's screen stays open for the next wave, or for the result. */
  onWaveOver(uuid: string): true {
    const isWon = BattleModule.Ins.getBattleByUUID(uuid)?.result === BattleOutcome.EBattleResultWin;
    this.stop();
    if (isWon && this.store.isUnderWay) this.timers.after(WAVE_INTERVAL, this.goOn);
    else this.timers.after(isWon ? 0 : TOWER_SINK_TIME, () => this.showResult(uuid));
    return true;
  }

  /** Begins the next wave, once nothing waits for the player. */
  goOn(): void {
    this.stop();
    if (!UIMgr.Ins.isOpen(CanyonBattleView)) return;
    if (this.store.isBusy) {
      this.timers.after(ANSWER_CHECK_INTERVAL, this.goOn);
      return;
    }
    if (!this.store.isUnderWay) {
      this.leave();
      return;
    }
    this.isDue = true;
    if (UIMgr.Ins.isOpen(CanyonFormationView)) return;
    if (this.store.offers.length) UIMgr.Ins.open(CanyonTalentView, UILayerType.View);
    else {
      this.isDue = false;
      this.isRequested = true;
      const { triesLeft } = this.store;
      this.store.challenge((failure) => {
        this.isRequested = false;
        if (!UIMgr.Ins.isOpen(CanyonBattleView)) return;
        const isLineLost = failure.reason !== 'refused' && LostAnswers.Ins.willReload;
        // The last wave's field stays until the connection is back.
        if (isLineLost) LostAnswers.Ins.whenReloaded(() => this.goOnAfterReload(triesLeft));
        else this.leave();
      });
    }
  }

  /** Goes on after a lost answer, unless it was a defeat: the player decides whether to use another try. */
  private goOnAfterReload(triesBefore: number): void {
    if (this.store.triesLeft >= triesBefore) this.goOn();
    else if (UIMgr.Ins.isOpen(CanyonBattleView)) this.leave();
  }

  /** Plays a wave that has arrived. If the player has left the battle's screen meanwhile, the wave only counts. */
  play(battle: BattleVo): void {
    const hasLeft = this.isRequested && !UIMgr.Ins.isOpen(CanyonBattleView);
    this.isRequested = false;
    if (hasLeft) battle.isAwaited = false;
    else BattleMgr.Ins.startBattle(battle.battleType);
  }

  onViewClosed(name: unknown): void {
    if (!this.isDue) return;
    // Returns to the main screen, where the player can choose the talent later.
    if (name === CanyonTalentView.name && this.store.offers.length) this.leave();
    else if (name === CanyonTalentView.name || name === CanyonFormationView.name) this.goOn();
  }

  private showResult(uuid: string): void {
    if (BattleModule.Ins.getBattleByUUID(uuid)) UIMgr.Ins.open(BattleResultView, UILayerType.View, { uuid });
  }

  /** Ends the last wave, whose field is still on the screen. That leads back to the main screen. */
  private leave(): void {
    this.stop();
    const lastWave = BattleModule.Ins.battles.findLast(
      ({ battleType }) => battleType === BattleType.EBattleTypeCanyon,
    );
    if (lastWave) BattleMgr.Ins.endBattle(lastWave.uuid);
  }
}
