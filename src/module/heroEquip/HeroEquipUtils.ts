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
const allSuits = remember(
  (store: typeof EquipSuitLO.store) =>
    new Map<number, Suits>(store.getValues().map((row) => [row.sectionLevel, readJson(row.suits)])),
);

/** The rules of equipment as the screens ask for them: for the player's own heroes and summoner. */
export class HeroEquipUtils {
  /** Reads the prices of a kind, so that no screen has to wait for it. */
  static initEquipUpLevelCfgMapByCode(code: number): void {
    for (let level = 1; rules.pieceLevelRow(code, level); level++) rules.pieceLevelCosts(code, level);
  }

  /** One tap would raise something. */
  static isCanOneKeyUpLevel(heroUuid: string): boolean {
    const { level } = SummonerModule.Ins;
    return piecesOf(heroUuid).some(
      (piece) =>
        rules.canRaisePiece(piece, level) && canPay(rules.pieceLevelCosts(piece.code, piece.level), held),
    );
  }

  /** Something that he wears can advance now. */
  static isCanUpSection(heroUuid: string): boolean {
    const { level } = SummonerModule.Ins;
    return piecesOf(heroUuid).some(
      (piece) =>
        rules.canRisePieceSection(piece, level) &&
        canPay(rules.pieceSectionCosts(piece.code, piece.section), held),
    );
  }

  /** There is something to give back. */
  static isCanOneKeyReborn(heroUuid: string): boolean {
    return piecesOf(heroUuid).some(({ level, section }) => level > 1 || section > 1);
  }

  /** The piece must advance before it can gain another level. */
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

  /** What one tap offers: the most levels that can be paid, or one that can't. */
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

  /** What all that he wears adds to him. */
  static getAttributes(heroUuid: string): Pair[] {
    return rules.gearAttributes(piecesOf(heroUuid));
  }

  /** How many of his pieces have come so far. */
  static getHeroSuitNum(heroUuid: string, section: number): number {
    return rules.suitCount(piecesOf(heroUuid), section);
  }

  /** What the pieces of each section give together. */
  static get suitMap(): ReadonlyMap<number, Suits> {
    return allSuits(EquipSuitLO.store);
  }
}
