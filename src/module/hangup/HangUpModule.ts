import { HangUpLO } from '#config/table/hangUp';
import { BaseModule } from '#framework/runtime/BaseModule';
import { i18n } from '#framework/runtime/i18n';
import { MVCRegister } from '#framework/runtime/MVCRegister';
import { single } from '#framework/runtime/single';
import { type UnlockJudge, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import { EBattleType_Battle_Enum } from '#proxy/proto/BattleProto';
import { UnlockType_Common_Enum } from '#proxy/proto/CommonProto';
import type {
  ChallengeInfo_HangUpSystem_S2C,
  HangUpInfo_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { type HangUpEvents, HangUpModuleEventType } from './HangUpModuleEventType';

/** How far the player has come in the adventure, and what it earns. */
@MVCRegister
export class HangUpModule extends BaseModule<HangUpEvents> {
  static get Ins(): HangUpModule {
    return single(HangUpModule);
  }

  challengeInfo: ChallengeInfo_HangUpSystem_S2C | undefined;
  hangupInfo: HangUpInfo_HangUpSystem_S2C | undefined;
  /** Where the summoner's torch stands on the field. */
  readonly rolePos = { x: -234, y: 170, z: 0 };
  readonly battleData = { uuid: '' };
  /** Whether the adventure screen shows. */
  viewOnForce = false;
  debugReplay = false;

  override onLoad(): void {
    // The section that must have been passed.
    const judge: UnlockJudge = ([section]) => ({
      allow: (this.challengeInfo?.sectionId ?? 0) > Number(section),
      ext: { tips: i18n('通关第${0}关解锁', Number(section)) },
    });
    UnlockMgr.Ins.registerCondition(UnlockType_Common_Enum.HangUpSection, judge, true);
  }

  override onEnterGame(): void {
    const config = new BattleModuleConfig({
      name: i18n('冒险'),
      viewPrefab: 'battle/prefabs/view/battle_pve_view',
    });
    BattleModule.Ins.setConfig(EBattleType_Battle_Enum.EBattleTypeHangUpSystem, config);
  }

  override onExitGame(): void {
    this.challengeInfo = undefined;
    this.hangupInfo = undefined;
  }

  updateInfo(record: HangUpInfo_HangUpSystem_S2C): void {
    this.hangupInfo = record;
    this.dispatchEvent(HangUpModuleEventType.InfoUpdate);
  }

  updateChallengeInfo(record: ChallengeInfo_HangUpSystem_S2C): void {
    this.challengeInfo = record;
    UnlockMgr.Ins.clearCacheByType([UnlockType_Common_Enum.HangUpSection]);
    this.dispatchEvent(HangUpModuleEventType.ChallengeInfoUpdate);
    this.dispatchEvent(HangUpModuleEventType.UpdateBtns);
  }

  /** 1 ordinary, 2 boss, 3 crystal tower, 4 crystal. */
  getRoundType(section: number, round: number): number {
    const rounds = HangUpLO.get(section)?.round?.length ?? 0;
    if (rounds <= 1) return 2;
    if (section <= 2) return 1;
    return round === rounds ? 4 : round === rounds - 1 ? 3 : 1;
  }

  /** The next section with a reward of its own, or 0. */
  getNextRewardSectionID(): number {
    let id = (this.challengeInfo?.targeted[0] ?? 1) + 1;
    for (let row = HangUpLO.get(id); row; row = HangUpLO.get(++id)) {
      if (row.rewards?.entites.length) return id;
    }
    return 0;
  }

  claimSectionReward(id: number): void {
    HangUpSystemProxy.Ins.GetAchievementRewardsRequest({ id }, []);
  }
}
