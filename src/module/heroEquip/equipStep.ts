import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import type { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import {
  GrowthKind,
  type GrowthStep,
  offersLevels,
  sectionStep,
  TOP_LEVEL_STEP,
} from '#module/hero/growthStep';
import { held } from '#module/hero/HeroUtils';
import { showSpent } from '#module/hero/items/growthButton';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { canPay } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { HeroEquipModule } from './HeroEquipModule';
import { HeroEquipUtils as Rules } from './HeroEquipUtils';
import { HeroEquipUpSectionPanel } from './views';

type Equip = Equip_GameDef_S2C;

/** The next upgrade of a piece of equipment, bought with one tap. */
export function stepOfEquip(equip: Equip): GrowthStep {
  const { code, level, sectionLevel } = equip;
  if (Rules.isUpSectionLevel(equip)) {
    return sectionStep(Rules.getUpSectionCost(code, sectionLevel), Rules.checkCanUpSectionWithMaster(equip));
  }
  if (level >= Rules.getMaxLevel(code, sectionLevel)) return TOP_LEVEL_STEP;
  const cap = Rules.getMaxLevelWithMaster(equip);
  const { upLevel, cost } = Rules.getCanUpLevelAndCostInfo(code, level, cap);
  return { kind: GrowthKind.Level, levels: upLevel, cost, isReady: level < cap && canPay(cost, held) };
}

export const strengthenWords = (levels: number): string =>
  levels > 1 ? i18n`强化${levels}次` : i18n('强 化');

/** Handles a tap on a piece's upgrade button, `from`, near which the amounts spent are shown. */
export function raiseEquip(equip: Equip, from?: Node): void {
  const { uuid, code, level, sectionLevel } = equip;
  const step = stepOfEquip(equip);
  if (step.kind === GrowthKind.Section) {
    UIMgr.Ins.open(HeroEquipUpSectionPanel, UILayerType.View, { equipUuid: uuid });
  } else if (!Rules.checkCanUpLevelWithMaster(equip)) {
    const isTop = level >= Rules.getMaxLevel(code, sectionLevel);
    PopMgr.Ins.show(i18n(isTop ? '已满级' : '装备等级不能高于主公等级'));
  } else if (EntityDataLoader.Ins.checkEnough(step.cost, true, EntityGetWayType.Panel)) {
    HeroEquipModule.Ins.gate.whenFree(() => buyLevels(uuid, from), uuid);
  }
}

function buyLevels(uuid: string, from?: Node): void {
  const equip = HeroEquipModule.Ins.getEquipByUuid(uuid);
  const step = equip && stepOfEquip(equip);
  if (!step || !offersLevels(step)) return;
  HeroEquipModule.Ins.upLevel(uuid, step.levels, () => {
    // The button's screen may have been closed meanwhile.
    if (from?.isValid && from.activeInHierarchy) showSpent(from, step.cost);
  });
}

export function raiseAllEquips(heroUuid: string): void {
  if (Rules.isCanOneKeyUpLevel(heroUuid)) HeroEquipModule.Ins.oneKeyUpLevel(heroUuid);
  else PopMgr.Ins.show(i18n('没有可以批量强化的装备'));
}

/** Resets all equipment of a hero. This costs nothing, as the materials come back. */
export function resetAllEquips(heroUuid: string): void {
  if (Rules.isCanOneKeyReborn(heroUuid)) HeroEquipModule.Ins.oneKeyReborn(heroUuid);
  else PopMgr.Ins.show(i18n('装备已经重置'));
}

/** Rows with the attributes that a piece gives at a level. */
export function equipAttributes(code: number, level: number): HeroAttrItemData[] {
  const pairs = readJson(Rules.getEquipLevelCostCfg(code, level)?.attr);
  return pairs.map(plusRow);
}

export const plusRow = ([type, value]: Pair): HeroAttrItemData => ({
  type,
  value,
  valuePrefix: '+',
  showAttrIcon: false,
  toFixed: 2,
  formatValue: true,
});
