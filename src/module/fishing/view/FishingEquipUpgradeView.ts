import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Triple } from '#config/column/columns';
import { Label } from '#engine/text/Label';
import { Toggle } from '#engine/ui/Toggle';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { EntityType } from '#proxy/proto/CommonProto';
import { type FishingGear, RefiningPayment } from '#proxy/proto/FishingProto';
import { i18n } from '#runtime/i18n';
import { FishingEquipComponent } from '../component/FishingEquipComponent';
import { GearRefinePart } from '../component/GearRefinePart';
import { GearUpgradePart } from '../component/GearUpgradePart';
import { FishingEventType, FishingModule } from '../FishingModule';
import { gearSums } from '../gearSums';
import { refiningCost } from '../refiningCost';

enum Tab {
  Upgrade = 0,
  Refine = 1,
}
/** Item that most levels cost. The resource bar shows it where the current level costs nothing. */
const GEAR_PART: Triple = [EntityType.EEntityTypeItem, 30000020, 0];

/** A piece of tackle, with tabs to upgrade and to refine it. */
export class FishingEquipUpgradeView extends BasePanel<{ type: FishingGear }> {
  override skinName = 'fishing/prefabs/fishingEquipUpgradeView';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    equipItem: FishingEquipComponent,
    equipLevel: Label,
    listBaseAttr: ScrollerListComponent,
    node_upgrade_panel: GearUpgradePart,
    node_refresh_panel: GearRefinePart,
    toggle_cost: Toggle,
    resourceBar: ResourceBarComponent,
  });
  private type!: FishingGear;

  override initRunData({ type }: { type: FishingGear }): void {
    this.type = type;
    this.ui.tabbar.currentIndex = Tab.Upgrade;
    this.ui.toggle_cost.isChecked = false;
  }

  override updateView(): void {
    const { tabbar } = this.ui;
    tabbar.setData([
      { index: Tab.Upgrade, text: '强化' },
      { index: Tab.Refine, text: '洗练' },
    ]);
    this.draw();
  }

  override addEvents(): void {
    this.ui.tabbar.onItemSelectCallback = () => this.draw();
    this.hear(FishingModule.Ins, FishingEventType.FishEquipInfoUpdate, this.draw);
  }

  private draw(): void {
    const { ui } = this;
    const piece = FishingModule.Ins.getFishEquipInfoByType(this.type);
    const tab = ui.tabbar.currentIndex;
    ui.node_upgrade_panel.node.active = piece !== undefined && tab === Tab.Upgrade;
    ui.node_refresh_panel.node.active = piece !== undefined && tab === Tab.Refine;
    if (!piece) return;
    const step = FishingModule.Ins.gearStep(piece);
    ui.equipItem.data = piece.code;
    ui.equipLevel.string = step ? `[${i18n(step.name)}]` : '';
    ui.listBaseAttr.setData(gearSums([piece]), { keepPlace: true });
    ui.node_upgrade_panel.data = piece;
    ui.node_refresh_panel.data = piece;
    const [itemType, item] = refiningCost(RefiningPayment.Item);
    const [partType, part] = step?.costs?.[0] ?? GEAR_PART;
    ui.resourceBar.setData({
      data: [
        [itemType, item, true],
        [partType, part, true],
      ],
    });
  }
}
