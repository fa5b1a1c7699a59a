import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { hearHeld } from '#module/bag/hearHeld';
import { i18n } from '#runtime/i18n';
import { equipLoader } from '../EquipDataLoader';
import { equipAttributes, stepOfEquip } from '../equipStep';
import { HeroEquipModule } from '../HeroEquipModule';
import { EHeroEquipEventType } from '../HeroEquipModuleEventType';
import { HeroEquipUtils } from '../HeroEquipUtils';

interface UpSectionData {
  equipUuid: string;
}

/** Confirmation before a piece of equipment reaches its next section, with its attributes before and after. */
export class HeroEquipUpSectionPanel extends BasePanel<UpSectionData> {
  override skinName = 'heroEquip/prefabs/heroEquipUpSectionPanel';
  private readonly ui = this.parts({
    curEquip: BaseItem,
    nextEquip: BaseItem,
    changes: ListView,
    cancelBtn: GameButton,
    confirmBtn: ColorCostBtnComponent,
  });
  private uuid = '';

  override initRunData({ equipUuid }: UpSectionData): void {
    this.uuid = equipUuid;
  }

  override updateView(): void {
    const equip = HeroEquipModule.Ins.getEquipByUuid(this.uuid);
    if (!equip) return;
    this.ui.curEquip.loader = equipLoader(equip);
    const next = equipLoader(equip);
    next.forceShowSectionLevel = equip.sectionLevel + 1;
    next.forceShowLevel = equip.level + 1;
    next.forceAddSuitNum = 1;
    this.ui.nextEquip.loader = next;
    const { code, level } = equip;
    const after = equipAttributes(code, level + 1);
    const changes = equipAttributes(code, level).map(({ type = 0, value }, i): HeroUpgradeAttrData => {
      const [leftAttr, rightAttr] = [value, after[i]?.value].map((each) =>
        GeneralConfig.getAttrValue(type, each),
      );
      return { name: GeneralConfig.getAttrName(type), leftAttr, rightAttr, formatValue: true };
    });
    this.ui.changes.setData(changes);
    this.drawPrice();
  }

  override addEvents(): void {
    this.onTap(this.ui.cancelBtn, () => this.close());
    this.onTap(this.ui.confirmBtn, this.onConfirm);
    hearHeld(this, this.drawPrice);
    this.hear(HeroEquipModule.Ins, EHeroEquipEventType.EquipListUpdate, this.onEquips);
  }

  override onClose(): void {
    this.uuid = '';
  }

  /** Closes the panel when the piece has reached its next section though the answer was lost. */
  private onEquips(): void {
    const equip = HeroEquipModule.Ins.getEquipByUuid(this.uuid);
    if (!equip || !HeroEquipUtils.isUpSectionLevel(equip)) this.close();
  }

  private drawPrice(): void {
    const { confirmBtn } = this.ui;
    const equip = HeroEquipModule.Ins.getEquipByUuid(this.uuid);
    if (!equip) return;
    const { cost, isReady } = stepOfEquip(equip);
    confirmBtn.color = isReady ? BTN_COLOR.YELLOW : BTN_COLOR.GRAY;
    confirmBtn.costs = cost;
  }

  private onConfirm(): void {
    const { uuid } = this;
    const equip = HeroEquipModule.Ins.getEquipByUuid(uuid);
    if (!equip) return;
    const cost = HeroEquipUtils.getUpSectionCost(equip.code, equip.sectionLevel);
    if (!HeroEquipUtils.checkCanUpSectionWithMaster(equip)) {
      PopMgr.Ins.show(i18n('装备等级不能高于主公等级'));
    } else if (EntityDataLoader.Ins.checkEnough(cost, true, EntityGetWayType.Panel)) {
      // The panel may have been reopened for another piece meanwhile.
      HeroEquipModule.Ins.upSection(uuid, () => uuid === this.uuid && this.close());
    }
  }
}
