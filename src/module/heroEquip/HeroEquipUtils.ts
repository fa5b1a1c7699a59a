import type { Pair } from '#config/column/columns';
import { EquipSuitLO, type EquipUpgradeCostsLO, type EquipUpsectionCostsLO } from '#config/table/gear';
import { held } from '#module/hero/HeroUtils';
import { SummonerModule } from '#module/summoner/SummonerModule';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { type Costs, canPay, type Offer } from '#rules/growth/costs';
import * as rules from '#rules/growth/equipment';
import { remember } from '#rules/growth/remember';
import { readJson } from '#runtime/readJson';
import { HeroEquipModule } from './HeroEquipModule';

type Equip = Equip_GameDef_S2C;
type Suits = readonly { readonly needNum: number; readonly attrs: readonly Pair[] }[];

const pieceOf = ({ code, level, sectionLevel }: Equip): rules.Piece => ({
  code,
  level: Math.max(1, level),
  section: Math.max(1, sectionLevel),
});

const piecesOf = (heroUuid: string) => HeroEquipModule.Ins.getHeroEquips(heroUuid).map(pieceOf);
const suitsBySection = remember(
  (store: typeof EquipSuitLO.store) =>
    new Map<number, Suits>(store.getValues().map((row) => [row.sectionLevel, readJson(row.suits)])),
);

/** Rules of equipment for the screens, applied to the player's own heroes and summoner. */
export class HeroEquipUtils {
  /** Preloads the prices of a kind of equipment, so that screens don't wait for them. */
  static initEquipUpLevelCfgMapByCode(code: number): void {
    for (let level = 1; rules.pieceLevelRow(code, level); level++) rules.pieceLevelCosts(code, level);
  }

  /** Whether a piece of the hero's equipment can gain a level or reach its next section now. */
  static isCanOneKeyUpLevel(heroUuid: string): boolean {
    return piecesOf(heroUuid).some((piece) => {
      const step = rules.nextPieceStep(piece, SummonerModule.Ins.level);
      return step !== undefined && canPay(step.costs, held);
    });
  }

  /** Whether a piece of the hero's equipment has been upgraded, so that it can be reset. */
  static isCanOneKeyReborn(heroUuid: string): boolean {
    return piecesOf(heroUuid).some(({ level, section }) => level > 1 || section > 1);
  }

  /** Whether the piece is at the last level of its section, and must reach the next one before further levels. */
  static isUpSectionLevel(equip: Equip): boolean {
    return rules.isPieceSectionDue(pieceOf(equip));
  }

  static getUpSectionCost(code: number, section: number): Costs {
    return rules.pieceSectionCosts(code, section);
  }

  static getMaxLevel(code: number, section: number): number {
    return rules.pieceSectionCap(code, section);
  }

  static getMaxLevelWithMaster(equip: Equip): number {
    return rules.pieceLevelCap(pieceOf(equip), SummonerModule.Ins.level);
  }

  static checkCanUpLevelWithMaster(equip: Equip): boolean {
    return rules.canRaisePiece(pieceOf(equip), SummonerModule.Ins.level);
  }

  static checkCanUpSectionWithMaster(equip: Equip): boolean {
    return rules.canRisePieceSection(pieceOf(equip), SummonerModule.Ins.level);
  }

  /** Levels and price that one tap offers: as many as the player can pay, at least one. */
  static getCanUpLevelAndCostInfo(code: number, level: number, cap: number): Offer {
    return rules.pieceLevelOffer(code, Math.max(1, level), cap, held);
  }

  static getEquipLevelCostCfg(code: number, level: number): EquipUpgradeCostsLO | undefined {
    return rules.pieceLevelRow(code, level);
  }

  static getEquipLevelCfgCost(code: number, level: number): Costs {
    return rules.pieceLevelCosts(code, level);
  }

  static getEquipSectionCostCfg(code: number, section: number): EquipUpsectionCostsLO | undefined {
    return rules.pieceSectionRow(code, section);
  }

  /** Attributes that a hero gains from all its equipment. */
  static getAttributes(heroUuid: string): Pair[] {
    return rules.gearAttributes(piecesOf(heroUuid));
  }

  /** Number of the hero's pieces that have reached a section. */
  static getHeroSuitNum(heroUuid: string, section: number): number {
    return rules.suitCount(piecesOf(heroUuid), section);
  }

  /** Set bonuses by section. */
  static get suitMap(): ReadonlyMap<number, Suits> {
    return suitsBySection(EquipSuitLO.store);
  }
}
