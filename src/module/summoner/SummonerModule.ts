import { SummonerDermaLO, SummonerDestinyLO } from '#config/table/player';
import { SkillBaseLO } from '#config/table/skills';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { held } from '#module/hero/HeroUtils';
import { NoticeType } from '#module/notice/NoticeType';
import { Feature } from '#proxy/proto/CommonProto';
import type { Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { SummonerProxyCallEnum } from '#proxy/proto/SummonerProto';
import { SummonerProxy } from '#proxy/proxy/SummonerProxy';
import { canPay } from '#rules/growth/costs';
import { MEASURED_HEROES } from '#rules/growth/summonerLevels';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { RandomUtils } from '#runtime/RandomUtils';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { hearSummonerServer } from './hearSummonerServer';
import { type SummonerEvents, SummonerModuleEventType } from './SummonerModuleEventType';
import { SummonerUtils } from './SummonerUtils';

export { SummonerModuleEventType };

/** Number of the best heroes whose levels limit the summoner's level. */
export const SummonerUpLevelLimitHeroNum = MEASURED_HEROES;

/** The summoner: the player's own fighter. A hero's level can't exceed the summoner's. */
@MVCRegister
export class SummonerModule extends BaseModule<SummonerEvents> {
  static get Ins(): SummonerModule {
    return single(SummonerModule);
  }

  readonly SummonerBattleSkillMaxNum = 4;
  info: Summoner_GameDef_S2C | undefined;
  /** Skills by their slots. */
  readonly battleSkillMap = new Map<number, number>();
  /** Codes of the player's skins, each after a "_". A change means that there is a new avatar to choose. */
  curAvatarHash = '';
  /** Set by the store of skins: whether the player has a skin. */
  hasSkin: (code: number) => boolean = () => false;
  /** Set by the store of skins: whether any skin can be activated. */
  canActiveSkin: () => boolean = () => false;
  /** Damage of a tap, stored as two random parts so that cheating tools don't find the value in memory. */
  private attack: readonly [share: number, rest: number] = [0, 0];
  /** The last correction of the slots that was sent to the server, as JSON. */
  private lastCorrection = '';
  private waitsForDestiny = false;

  get level(): number {
    return this.info?.level ?? 0;
  }

  get clickAttack(): number {
    return this.attack[0] + this.attack[1];
  }

  get destinySlot(): ReadonlyMap<number, number> {
    return new Map(this.info?.destinySlot);
  }

  override onLoad(): void {
    hearSummonerServer(this);
  }

  override onEnterGame(): void {
    const notices = NoticeMgr.Ins;
    const type = NoticeType;
    notices.setChildType(type.HeroMenu, [type.Summoner_Upgrade_And_Upsection, type.Summoner_Right_Top]);
    notices.setChildType(type.Summoner_Right_Top, type.Summoner_Destiny_Active);
    notices.setChildType(type.PLAYER_AVATAR, type.PLAYER_AVATAR_SUMMONERSKIN);
    notices.registerCB(type.Summoner_Upgrade_And_Upsection, this.checkCanUpLevelOrUpSection, this);
    notices.registerCB(type.Summoner_Destiny_Active, this.checkDestinyActive, this);
    notices.registerCB(type.PLAYER_AVATAR_SUMMONERSKIN, this.hasNewAvatar, this);
    hearHeld(this, this.updateNotices);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.updateNotices);
    this.waitsForDestiny = !this.isDestinyOpen;
    this.hear(CommonModule.Ins, CommonModuleEventType.UnlockTypeUpdate, this.askForDestiny);
  }

  override onExitGame(): void {
    this.info = undefined;
    this.attack = [0, 0];
    this.lastCorrection = '';
    this.battleSkillMap.clear();
  }

  updateSummonerInfo(info: Summoner_GameDef_S2C): void {
    this.info = info;
    const share = RandomUtils.getRandomInt(0, info.clickAttack);
    this.attack = [share, info.clickAttack - share];
    this.dispatchEvent(SummonerModuleEventType.SummonerInfoUpdate);
    this.updateBattleSkills();
    this.dispatchEvent(SummonerModuleEventType.SummonerBattleSkillUpdate);
    this.updateNotices();
  }

  /** Slot that holds a skill; 0: none. */
  getSkillBattlePos(skill: number): number {
    return [...this.battleSkillMap].find(([, other]) => other === skill)?.[0] ?? 0;
  }

  checkCanUpLevelOrUpSection(): boolean {
    const { info } = this;
    if (!info) return false;
    if (SummonerUtils.isUpSectionLevel()) {
      return canPay(SummonerUtils.getSummonerUpSectionCost(info.sectionLevel), held);
    }
    const { maxLevel } = SummonerUtils.getTrueMaxLevel();
    return info.level < maxLevel && canPay(SummonerUtils.getSummonerLevelCfgCost(info.level + 1), held);
  }

  checkDestinyActive(): boolean {
    if (!this.isDestinyOpen || !this.info || SummonerUtils.isDestinyMax()) return false;
    return canPay(readJson(SummonerDestinyLO.get(this.info.destinyLevel + 1)?.costs), held);
  }

  private get isDestinyOpen(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.SummonerDestiny).allow;
  }

  /** At login the summoner's record lacks the destiny book if it is still locked, so it is loaded anew later. */
  private askForDestiny(): void {
    if (!this.waitsForDestiny || !this.isDestinyOpen) return;
    this.waitsForDestiny = false;
    SummonerProxy.Ins.GetSummonerInfoRequest([]);
  }

  private updateNotices(): void {
    NoticeMgr.Ins.updateNotice(NoticeType.Summoner_Destiny_Active);
    NoticeMgr.Ins.updateNotice(NoticeType.Summoner_Upgrade_And_Upsection);
  }

  private updateBattleSkills(): void {
    this.battleSkillMap.clear();
    for (const [slot, level] of this.destinySlot) {
      this.battleSkillMap.set(slot, SummonerUtils.getDestinySkillCode(level));
    }
    this.putBestSkills();
  }

  /** Replaces skills in the slots by stronger ones of the same kind that have been learned since. */
  private putBestSkills(): void {
    const slots = this.destinySlot;
    if (!slots.size) return;
    const best = new Map<number, { level: number; row: number }>();
    for (const { code, desSkill } of SummonerDestinyLO.store.getValues()) {
      if (code > (this.info?.destinyLevel ?? 0)) continue;
      const skill = SkillBaseLO.get(readJson(desSkill)[0] ?? 0);
      // Skills without a kind don't replace each other.
      if (skill?.subType && skill.level > (best.get(skill.subType)?.level ?? 0)) {
        best.set(skill.subType, { level: skill.level, row: code });
      }
    }
    const bestRows = new Map(slots);
    for (const slot of slots.keys()) {
      const skill = SkillBaseLO.get(this.battleSkillMap.get(slot) ?? 0);
      const better = skill && best.get(skill.subType);
      if (better && better.level > skill.level) bestRows.set(slot, better.row);
    }
    if ([...bestRows].every(([slot, row]) => slots.get(slot) === row)) return;
    // The same correction isn't sent twice, in case the server keeps the old slots.
    const correction = JSON.stringify([...bestRows]);
    if (correction === this.lastCorrection) return;
    this.lastCorrection = correction;
    // After a lost answer, the record that is loaded anew brings it up again.
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'refused') this.lastCorrection = '';
    });
    SummonerProxy.Ins.ChangeDestinyFormationRequest({ formation: Object.fromEntries(bestRows) }, [
      { source: SummonerProxyCallEnum.UpdateDestinySkill },
      waiter,
    ]);
  }

  private hasNewAvatar(): boolean {
    const skins = SummonerDermaLO.store.getValues();
    const start = skins.findLast(({ startDerma }) => startDerma === 1);
    const owned = skins.map(({ code }) => code).filter(this.hasSkin);
    this.curAvatarHash = owned
      .sort((a, b) => a - b)
      .map((code) => `_${code}`)
      .join('');
    const seenHash = UserCacheMgr.Ins.getBaseTypeData('PlayerAvatarSummonerHash');
    return this.curAvatarHash !== (seenHash ?? (start ? `_${start.code}` : ''));
  }
}
