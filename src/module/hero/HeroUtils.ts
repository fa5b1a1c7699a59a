import { sectionSuffix } from '#component/hero/heroTexts';
import { AvatarLO, HeroLO, HeroUpstarCostsLO } from '#config/table/heroes';
import { COLOR_2_FONT_COLOR } from '#core/constant/ClientEnum';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { SummonerModule } from '#module/summoner/SummonerModule';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Costs, Offer } from '#rules/growth/costs';
import * as levels from '#rules/growth/heroLevels';
import { nextStar } from '#rules/growth/heroStars';
import { Color } from '#runtime/Color';
import { readJson } from '#runtime/readJson';
import { HeroModule } from './HeroModule';
import { playTalk } from './playTalk';

type Hero = Hero_GameDef_S2C;

const BACKGROUNDS: Partial<Record<number, string>> = {
  2: '#8BF99B',
  3: '#455A8B',
  4: '#8154AE',
  5: '#DC6938',
  6: '#C94048',
  7: '#FFC24D',
};
/** Number of stars of a hero's last form. */
const TOP_STARS = 15;

/** Number of a thing that the player owns. */
export const held = (type: number, code: number): number =>
  EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.hasNum ?? 0;

const stepOf = ({ level, sectionLevel }: Hero) => ({ level, section: sectionLevel });

/** Rules of growth for the hero screens, applied to the player's own heroes and summoner. */
export class HeroUtils {
  static get heroMaxLevel(): number {
    return levels.heroTopLevel();
  }

  /** The level at which the next section is due; 0 in the last section. */
  static getMaxLevelBySecLevel(section: number): number {
    return levels.nextHeroSectionAt(section);
  }

  static getHeroMaxLevel(hero: Hero | number, section = 0): number {
    return levels.heroSectionCap(typeof hero === 'number' ? section : hero.sectionLevel);
  }

  static getHeroMaxLevelWithMaster(hero: Hero): number {
    return levels.heroLevelCap(hero.sectionLevel, SummonerModule.Ins.level);
  }

  /** Whether the hero is at the last level of its section, and must reach the next one before further levels. */
  static isUpSectionLevel(hero: Hero): boolean {
    return levels.isHeroSectionDue(stepOf(hero));
  }

  static checkCanUpSectionWithMaster({ sectionLevel }: Hero): boolean {
    return (SummonerModule.Ins.info?.sectionLevel ?? 0) > sectionLevel;
  }

  static checkCanUpLevelWithMaster({ level }: Hero): boolean {
    return SummonerModule.Ins.level > level;
  }

  static getHeroUpSectionCost(section: number): Costs {
    return levels.heroSectionCosts(section);
  }

  static getHeroSectionByLevel(level: number): number {
    return levels.heroSectionByLevel(level);
  }

  /** The skill that a section unlocks, or 0. */
  static getHeroActiveSkillBySecLevel(code: number, section: number): number {
    const row = HeroLO.get(code);
    if (!row) return 0;
    const skills = [row.normalSkill, row.actSkill, row.posSkill1, row.posSkill2, row.posSkill3];
    return skills[readJson(row.skillUnlock).indexOf(section)] ?? 0;
  }

  static getHeroLevelCfgCost(level: number): Costs {
    return levels.heroLevelCosts(level);
  }

  static getUpLevelCosts(level: number, count: number): Costs {
    return levels.heroLevelsCosts(level, count);
  }

  /** Levels and price that one tap offers: as many as the player can pay, at least one. */
  static getCanUpLevelAndCostInfo(from: number, to: number): Offer {
    return levels.heroLevelOffer(from, to, held);
  }

  static isHeroMaxStar(code: number): boolean {
    return !nextStar(code);
  }

  static getHeroUpStarNeedPlayerLevel(code: number): number {
    return HeroUpstarCostsLO.get(code)?.level ?? 0;
  }

  static getHeroUpStarCost(code: number): Costs {
    return nextStar(code)?.costs ?? [];
  }

  /** The form of a kind with all stars. */
  static getMaxStarHeroCfgBySubType(kind: number): HeroLO | undefined {
    return HeroLO.store.getValues().find((row) => row.subType === kind && row.initStar === TOP_STARS);
  }

  /** Text after a hero's name that shows the section, such as "+3". */
  static getHeroNameSuffix(hero: Hero | number): string {
    return sectionSuffix(typeof hero === 'number' ? hero : hero.sectionLevel);
  }

  static getHeroNameColor(hero: Hero | number): Color {
    const color = HeroLO.get(typeof hero === 'number' ? hero : hero.code)?.color ?? 0;
    return Color.from(COLOR_2_FONT_COLOR[color] ?? COLOR_2_FONT_COLOR[0]);
  }

  static getHeroBgByColor(color: number): string {
    return BACKGROUNDS[color] ?? '';
  }

  static getHeroAvatar(code: number): AvatarLO | undefined {
    const row = HeroLO.get(code);
    return row && AvatarLO.get(row.avatarCode);
  }

  /** Plays a random voice line. Returns false if the hero has none. */
  static playHeroVoice(code: number): boolean {
    return playTalk(HeroUtils.getHeroAvatar(code));
  }

  static isCanLosslessPutDownHero(): boolean {
    return true;
  }

  static isCanRebornPutDownHero(uuid: string): boolean {
    return (HeroModule.Ins.getHero(uuid)?.level ?? 0) > 1;
  }
}
