import type { Triple } from '#config/column/columns';
import { ItemLO } from '#config/table/items';
import { MagicalArtifactUpgradeLO, MagicalLO, MagicalReformStarLO } from '#config/table/magicals';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { entryInfo_GameDef_S2C, Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { ItemType } from '#proxy/proto/PropProto';
import * as rules from '#rules/growth/magicals';
import * as reforms from '#rules/growth/reforms';
import { readJson } from '#runtime/readJson';
import { canRaiseStar, isNeeded } from './food';
import { MagicalModule } from './MagicalModule';

type Magical = Magical_GameDef_S2C;
type Entry = Pick<entryInfo_GameDef_S2C, 'id' | 'level' | 'isShow'>;

const firstCosts = (rows: Iterable<{ costs: MagicalReformStarLO['costs'] }>): readonly Triple[] => {
  for (const { costs } of rows) if (readJson(costs)?.length) return readJson(costs);
  return [];
};
const canPay = (row: { costs: MagicalReformStarLO['costs'] } | undefined) =>
  row !== undefined && EntityDataLoader.Ins.checkEnough(readJson(row.costs));

/** An artifact's lines by place, in the form that the rules use. A hidden line counts as empty. */
export const linesOf = ({ entry }: Pick<Magical, 'entry'>): (readonly [place: number, line: rules.Line])[] =>
  [...entry].map(([place, { id, level, isShow }]) => [place, { id: isShow ? id : 0, level }]);

/** Rules of magic artifacts, applied to the player's own records. */
export class MagicalUtil {
  static getMagicalUpLevelCfg = rules.levelRow;
  static getMagicalMaxLevel = rules.topLevel;
  static getMagicalAttrUpStarCfg = (id: number, level = 0) => rules.lineRow(id, level);
  static getMagicalUpStarPosCfg = rules.placeRow;
  static getMagicalMaxStar = rules.topStar;
  static getMagicalUpStarCostNum = rules.starCost;
  static getMagicalUpStarTotalAttrs = (record: Magical) => rules.starGifts(linesOf(record));

  static isMagicalMaxLevel({ code, level }: Magical): boolean {
    return level >= rules.topLevel(code);
  }

  static getMagicalUpStarAttr(place: number, level: number) {
    const row = rules.placeRow(place, level);
    return row && readJson(row.attr);
  }

  /** A line may be one star ahead of its artifact. */
  static isMagicalCanUpStar(record: Magical, { level }: Entry): boolean {
    return level <= record.starLevel;
  }

  static isMagicalEnoughUpStar(record: Magical, line: Entry, place: number): boolean {
    if (!MagicalUtil.isMagicalCanUpStar(record, line)) return false;
    const row = rules.placeRow(place, line.level + 1);
    if (!row) return false;
    const held = MagicalUtil.starFood(record).reduce((sum, { num }) => sum + num, 0);
    return held >= row.entityCost;
  }

  /** The player's artifacts and materials that can be spent on a star of this artifact. */
  static starFood({ code, uuid }: Magical): Magical[] {
    const records = [...MagicalModule.Ins.uuid2MagicalMap.values()];
    return records.filter((other) => other.uuid !== uuid && canRaiseStar(code, other));
  }

  static getMagicalRandomAttrNum(code: number): [least: number, most: number] {
    const [, counts] = readJson(MagicalLO.get(code)?.initEntryNum) ?? [];
    const nums = (counts ?? []).map(([num]) => num);
    return nums.length
      ? [Math.min(...nums), Math.max(...nums)]
      : [Number.MAX_SAFE_INTEGER, -Number.MAX_SAFE_INTEGER];
  }

  /** Codes of all items that can be engraved. */
  static getMagicalSkillItemList(): number[] {
    const items = ItemLO.store.getValues();
    return items.flatMap(({ id, type }) => (type === ItemType.EPropTypeMagicalEngrave ? [id] : []));
  }

  // --- reform ---

  static getMagicalTransformLevelCfg = reforms.reformLevelRow;
  static getMagicalTransformSectionCfg = reforms.reformSectionRow;
  static getMagicalTransformStarCfg = (_code: number, star: number) => reforms.reformStarRow(star);
  static getMagicalTransformSkillCfg = reforms.reformedSkill;
  static checkTransformCondition = reforms.isOffered;

  static getTransformCost(): readonly Triple[] {
    return firstCosts(MagicalArtifactUpgradeLO.store);
  }

  static getTransformUpStarCost(): readonly Triple[] {
    return firstCosts(MagicalReformStarLO.store);
  }

  /** Whether the artifact has all its stars, and a further reform star exists. */
  static isMagicalCanTransform({ code, starLevel = 0, reformStar = 0 }: Magical): boolean {
    if (starLevel < rules.topStar()) return false;
    return MagicalUtil.getMagicalTransformStarCfg(code, reformStar + 1) !== undefined;
  }

  static isMagicalCanUpTransformLevel({ code, reformLevel = 0 }: Magical): boolean {
    return canPay(MagicalUtil.getMagicalTransformLevelCfg(code, reformLevel + 1));
  }

  static isMagicalCanUpTransformStar({ code, reformStar = 0 }: Magical): boolean {
    return canPay(MagicalUtil.getMagicalTransformStarCfg(code, reformStar + 1));
  }

  static isMagicalCanUpTransformSection({ uuid, code, reformSection = 0 }: Magical): boolean {
    const row = reforms.reformSectionRow(code, reformSection + 1);
    if (!row) return false;
    const costs = reforms.offeringOf(row);
    let missing = costs.reduce((sum, [, , num]) => sum + num, 0);
    for (const other of MagicalModule.Ins.uuid2MagicalMap.values()) {
      if (other.uuid === uuid || other.reformLevel || isNeeded(other)) continue;
      if (MagicalUtil.checkTransformCondition(costs, other.code, other.starLevel)) {
        missing -= other.num;
      }
    }
    return missing <= 0;
  }

  /** Whether a step of the reform is due and the player can pay for it. */
  static isReformDue(record: Magical): boolean {
    const step = reforms.dueReform(record.code, record);
    if (step === reforms.ReformStep.Section) return MagicalUtil.isMagicalCanUpTransformSection(record);
    if (step === reforms.ReformStep.Star) return MagicalUtil.isMagicalCanUpTransformStar(record);
    return step !== undefined && MagicalUtil.isMagicalCanUpTransformLevel(record);
  }
}
