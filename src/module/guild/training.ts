import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { type GuildSkillLO, GuildSkillResetLO } from '#config/table/guild';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { held } from '#module/hero/HeroUtils';
import type { Profession } from '#proxy/proto/HeroProto';
import { type Offer, offer, sumUp } from '#rules/growth/costs';
import { isUnlocked } from '#rules/guild/skills';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { GuildModule } from './GuildModule';
import type { TrainedSkill } from './GuildModuleEventType';
import type { AttrItemForXLZXCompVo } from './items/AttrItemForXLZXComp';

/** Grades of skills. Types above `JuniorMaxType` are superior. */
export enum Grade {
  Junior = 0,
  Superior = 1,
}
export const JuniorMaxType = 8;
export const gradeOf = (type: number): Grade => (type > JuniorMaxType ? Grade.Superior : Grade.Junior);

/** Numbers of levels that one tap can add, depending on what the player can pay. */
const BATCHES = [1, 5];

/** Rows by type, then by level. */
const skillsOf = (profession: Profession): ReadonlyMap<number, ReadonlyMap<number, GuildSkillLO>> =>
  GuildModule.Ins.guildSkillCfg.get(profession) ?? new Map();
const learnedBy = (profession: Profession) =>
  GuildModule.Ins.skillList.find(({ professionType }) => professionType === profession)?.skill ?? {};

/** All skills of a profession as the player has learned them, by type. */
export function trainedSkills(profession: Profession): Map<number, TrainedSkill> {
  const learned = learnedBy(profession);
  const skills = new Map<number, TrainedSkill>();
  for (const [type, levels] of skillsOf(profession)) {
    const first = levels.get(1);
    if (!first) continue;
    const curLevel = GuildModule.Ins.getSkillLevel(profession, type);
    skills.set(type, {
      iconPath: ResPathUtils.getShuzhiPath(`skill/${first.icon}`),
      maxLevel: levels.size,
      curLevel,
      canActive: !curLevel && isUnlocked(first, learned),
      skillCfg: levels.get(curLevel) ?? first,
      nextSkillCfg: levels.get(curLevel + 1),
    });
  }
  return skills;
}

/** The levels that the next tap adds, and their price; undefined at the highest level. */
export function nextLesson(profession: Profession, type: number): Offer | undefined {
  const levels = skillsOf(profession).get(type);
  const level = GuildModule.Ins.getSkillLevel(profession, type);
  if (!levels?.get(level + 1)) return undefined;
  return offer(level, levels.size, (from) => amountsOf(levels.get(from + 1)?.costs), held, BATCHES);
}

/** Whether the skill is learned or unlocked, and the player can pay for its next level. */
export const canRaise = ({ curLevel, canActive, nextSkillCfg }: TrainedSkill): boolean =>
  (curLevel > 0 || canActive) && GuildModule.Ins.checkEnough(nextSkillCfg);

/** The attributes that a skill raises, at its current and its next level. */
export function attrsOf({ curLevel, skillCfg, nextSkillCfg }: TrainedSkill): AttrItemForXLZXCompVo[] {
  const next = nextSkillCfg ? readJson(nextSkillCfg.attrAdd) : [];
  const write = (id: number, value: string) => `${GeneralConfig.getAttrName(id)} +${value}`;
  return readJson(skillCfg.attrAdd).map(([id, value], place) => {
    const [nextId, nextValue] = next[place] ?? [id, 0];
    return {
      curAttrStr: write(id, curLevel ? GeneralConfig.getAttrValueStr(id, value) : '0'),
      nextAttrStr: write(nextId, GeneralConfig.getAttrValueStr(nextId, nextValue)),
      isMax: !nextSkillCfg && curLevel > 0,
    };
  });
}

/** Text that says what must be learned before a locked skill. */
export function conditionOf({ skillCfg }: TrainedSkill): string {
  const [[type, level] = [0, 0]] = readJson(skillCfg.condition);
  return gradeOf(skillCfg.type) === gradeOf(type)
    ? i18n('需要上一个技能达到${0}级', level)
    : i18n('初级科技全部满级可解锁');
}

/** Price and refund of resetting all skills of a profession; undefined if none is learned. */
export function resetOf(profession: Profession): { price: Triple | undefined; refund: Triple[] } | undefined {
  const { resetNum } = GuildModule.Ins;
  const row = GuildSkillResetLO.get(Math.min(Math.max(0, resetNum) + 1, GuildSkillResetLO.store.length));
  const learned = [...skillsOf(profession)].flatMap(([type, levels]) =>
    [...levels.values()].filter(({ level }) => level <= GuildModule.Ins.getSkillLevel(profession, type)),
  );
  const refund = sumUp(learned.flatMap(({ costs }) => amountsOf(costs)));
  return row && refund.length ? { price: amountsOf(row.costs)[0], refund } : undefined;
}
