import { amountsOf } from '#config/column/rewards';
import { GuildSkillLO } from '#config/table/guild';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { hearHeld } from '#module/bag/hearHeld';
import { NoticeType } from '#module/notice/NoticeType';
import type { GuildSkillCoreInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Profession } from '#proxy/proto/HeroProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { tryReadJson } from '#runtime/tryReadJson';
import { GuildBosses } from './GuildBosses';

/** What the player has learned for one profession: levels by skill. */
export interface LearnedSkills {
  readonly professionType: Profession;
  readonly skill: Readonly<Record<number, number>>;
}

/** Skills of a profession by type, their rows by level. */
type SkillRows = Map<number, Map<number, GuildSkillLO>>;

/** Each profession's red dot, in the order in which the training centre shows them. */
export const skillDots: readonly (readonly [Profession, notice: number])[] = [
  [Profession.Warrior, NoticeType.GuildWarriorSkill],
  [Profession.Enchanter, NoticeType.GuildEnchanterSkill],
  [Profession.Assassinator, NoticeType.GuildAssassinatorSkill],
  [Profession.Pastor, NoticeType.GuildPastorSkill],
  [Profession.Assistor, NoticeType.GuildAssistorSkill],
  [Profession.Shooter, NoticeType.GuildShooterSkill],
];

/** The part of the guild's store for the training centre, where members learn skills. */
export abstract class GuildTraining extends GuildBosses {
  /** Number of the player's resets; each raises the price of the next. */
  resetNum = 0;
  /** All skills by profession. */
  readonly guildSkillCfg = new Map<Profession, SkillRows>();
  /** The training centre was visited, so its red dots stay off until the player earns merit, the guild currency. */
  hasCloseGuildSkillView = false;
  private skills: readonly LearnedSkills[] = [];
  private merit = 0;
  private hasMeritGrown = true;

  get skillList(): readonly LearnedSkills[] {
    return this.skills;
  }
  set skillList(list: Iterable<GuildSkillCoreInfo_GameDef_S2C | LearnedSkills> | undefined) {
    this.skills = [...(list ?? [])].map(({ professionType, skill }) => ({
      professionType,
      skill: tryReadJson<LearnedSkills['skill']>(skill) ?? {},
    }));
    this.skillRpCheck();
  }

  /** 0 if the skill isn't learned. */
  getSkillLevel(profession: Profession, type: number): number {
    if (type < 1) return 0;
    return this.skills.find(({ professionType }) => professionType === profession)?.skill[type] || 0;
  }

  /** Whether the player can pay for a level. With `showTip`, a message names what is missing. */
  checkEnough(row: GuildSkillLO | undefined, showTip = false, way?: EntityGetWayType): boolean {
    return row !== undefined && EntityDataLoader.Ins.checkEnough(amountsOf(row.costs), showTip, way);
  }

  skillRpCheck(): void {
    for (const [, notice] of skillDots) NoticeMgr.Ins.updateNotice(notice);
  }

  /** Stores the current merit; only a higher amount turns the red dots on again. */
  updateGuildDevoteNum(): void {
    this.merit = WalletModule.Ins.getCurrency(Currency.EPropertyTypeDevote);
  }

  protected openTraining(): void {
    this.guildSkillCfg.clear();
    for (const row of GuildSkillLO.store.getValues()) {
      const skills: SkillRows = this.guildSkillCfg.get(row.professionType) ?? new Map();
      const levels = skills.get(row.type) ?? new Map<number, GuildSkillLO>();
      this.guildSkillCfg.set(row.professionType, skills.set(row.type, levels.set(row.level, row)));
    }
    this.hear(WalletModule.Ins, Currency.EPropertyTypeDevote, this.onMerit);
    hearHeld(this, this.skillRpCheck);
    for (const [profession, notice] of skillDots) {
      NoticeMgr.Ins.registerCB(notice, () => this.hasSkillDot(profession), this);
    }
  }

  protected closeTraining(): void {
    this.guildSkillCfg.clear();
    this.merit = 0;
    this.hasMeritGrown = true;
    this.hasCloseGuildSkillView = false;
  }

  private onMerit(amount: number): void {
    const hasGrown = !this.merit || amount > this.merit;
    this.hasMeritGrown = hasGrown || !this.hasCloseGuildSkillView;
    if (hasGrown) this.hasCloseGuildSkillView = false;
    this.merit = amount;
    this.skillRpCheck();
  }

  /** Whether the player can pay for the next level of any skill. Locked skills count, too. */
  private hasSkillDot(profession: Profession): boolean {
    if (!this.skills.length || !this.isJoinGuild()) return false;
    if (this.hasCloseGuildSkillView || !this.hasMeritGrown) return false;
    return [...(this.guildSkillCfg.get(profession) ?? [])].some(([type, levels]) =>
      this.checkEnough(levels.get(this.getSkillLevel(profession, type) + 1)),
    );
  }
}
