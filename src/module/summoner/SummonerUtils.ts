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

/** Rules of the summoner's growth, applied to the player's own data. */
export class SummonerUtils {
  static get summonerMaxLevel(): number {
    return rules.summonerTopLevel();
  }

  static getSectionMaxLevel(section: number): number {
    return rules.summonerSectionCap(section);
  }

  /** The level that the summoner can reach now. To go beyond it, `heroes` of the heroes need the level `limit`. */
  static getTrueMaxLevel(_sectionCap?: number): rules.SummonerReach {
    const levels = HeroModule.Ins.heroList.map(({ level }) => level);
    const { level, sectionLevel = 0 } = SummonerModule.Ins.info ?? {};
    return rules.summonerReach(sectionLevel, levels, level);
  }

  /** Whether the summoner's next step is a section, not a level. */
  static isUpSectionLevel(): boolean {
    const { level = 0, sectionLevel: section = 0 } = SummonerModule.Ins.info ?? {};
    return rules.isSummonerSectionDue({ level, section });
  }

  static getCanUpLevelAndCostInfo(level: number, maxLevel: number): Offer {
    return rules.summonerLevelOffer(level, maxLevel, held);
  }

  /** Costs of the step that leads to a level. */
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

  /** Skill that a page of the destiny book teaches; 0: none. */
  static getDestinySkillCode(destinyLevel: number): number {
    return readJson(SummonerDestinyLO.get(destinyLevel)?.desSkill)[0] ?? 0;
  }

  /** Skin that every summoner starts with. */
  static get startSkin(): number {
    return SummonerDermaLO.store.getValues().find(({ startDerma }) => startDerma === 1)?.code ?? 0;
  }

  static getSummonerModel(skin = SummonerModule.Ins.info?.dermaCode || SummonerUtils.startSkin): string {
    return AvatarLO.get(skin)?.model ?? '';
  }

  /** Path of a skin's model, by default of the worn one; 0 stands for the first skin. */
  static getSummonerSkinPath(skin = SummonerModule.Ins.info?.dermaCode): string {
    const model = SummonerUtils.getSummonerModel(skin || SummonerUtils.startSkin);
    return ResPathUtils.getModelPath(`${model}/${model}`);
  }

  static getSummonerModelQuality(): number {
    const { dermaCode } = SummonerModule.Ins.info ?? {};
    return AvatarLO.get(dermaCode || SummonerUtils.startSkin)?.isMulTex ?? 0;
  }
}
