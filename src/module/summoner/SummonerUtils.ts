import { AvatarLO } from '#config/table/heroes';
import { SummonerDermaLO, SummonerDestinyLO } from '#config/table/player';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { held } from '#module/hero/HeroUtils';
import { Feature } from '#proxy/proto/CommonProto';
import type { Costs, Offer } from '#rules/growth/costs';
import * as rules from '#rules/growth/summonerLevels';
import { readJson } from '#runtime/readJson';
import { SummonerModule } from './SummonerModule';

/** The rules of growth as the summoner's screens ask for them. */
export class SummonerUtils {
  static get summonerMaxLevel(): number {
    return rules.summonerTopLevel();
  }

  static getSectionMaxLevel(section: number): number {
    return rules.summonerSectionCap(section);
  }

  /** The level that he can reach now; beyond it so many heroes need the level `limit`. */
  static getTrueMaxLevel(_sectionCap?: number): rules.SummonerReach {
    const levels = HeroModule.Ins.heroList.map(({ level }) => level);
    const { level, sectionLevel = 0 } = SummonerModule.Ins.info ?? {};
    return rules.summonerReach(sectionLevel, levels, level);
  }

  /** The next thing for him is a section, not a level. */
  static isUpSectionLevel(): boolean {
    const { level = 0, sectionLevel: section = 0 } = SummonerModule.Ins.info ?? {};
    return rules.isSummonerSectionDue({ level, section });
  }

  static getCanUpLevelAndCostInfo(level: number, maxLevel: number): Offer {
    return rules.summonerLevelOffer(level, maxLevel, held);
  }

  /** What it takes to come to a level. */
  static getSummonerLevelCfgCost(level: number): Costs {
    return rules.summonerLevelCosts(level);
  }

  static getSummonerUpSectionCost(section: number): Costs {
    return rules.summonerSectionCosts(section);
  }

  static isDestinyMax(): boolean {
    return !SummonerDestinyLO.get((SummonerModule.Ins.info?.destinyLevel ?? 0) + 1);
  }

  static isCanOperateBattleSkill(): boolean {
    return UnlockMgr.Ins.checkPass(Feature.SummonerDestiny).allow;
  }

  /** The skill of a destiny level, or 0. */
  static getDestinySkillCode(destinyLevel: number): number {
    return readJson(SummonerDestinyLO.get(destinyLevel)?.desSkill)[0] ?? 0;
  }

  /** The skin that a summoner wears who has chosen none. */
  static get startSkin(): number {
    return SummonerDermaLO.store.getValues().find(({ startDerma }) => startDerma === 1)?.code ?? 0;
  }

  static getSummonerModel(skin = SummonerModule.Ins.info?.dermaCode || SummonerUtils.startSkin): string {
    return AvatarLO.get(skin)?.model ?? '';
  }

  /** Of the skin that he wears, or of another; 0 is his first look. */
  static getSummonerSkinPath(skin = SummonerModule.Ins.info?.dermaCode): string {
    const model = SummonerUtils.getSummonerModel(skin || SummonerUtils.startSkin);
    return ResPathUtils.getModelPath(`${model}/${model}`);
  }

  static getSummonerModelQuality(): number {
    const { dermaCode } = SummonerModule.Ins.info ?? {};
    return AvatarLO.get(dermaCode || SummonerUtils.startSkin)?.isMulTex ?? 0;
  }
}
