import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Triple } from '#config/column/columns';
import { FishingBoxUpgradeLO } from '#config/table/fishing';
import { FISH_TYPE_NAME } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { FishingEventType, FishingModule } from '../FishingModule';
import { tankRequests } from '../tankRequests';

/** Capacity of the tank now and at its next level, with a button to enlarge it. */
export class FishingBoxUpgradeView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingBoxUpgradeView';
  private readonly ui = this.parts({
    resourceBar: ResourceBarComponent,
    curLevel: Label,
    nextLevel: Label,
    next: Node,
    listview: ListView,
    btn_upgrade: ColorCostBtnComponent,
  });

  override initRunData(): void {
    const coins = [EntityType.EEntityTypeMoney, Currency.EPropertyTypeFishGold, true] as const;
    this.ui.resourceBar.setData({ data: [coins] });
  }

  override updateView(): void {
    const { ui, level, next } = this;
    const current = FishingBoxUpgradeLO.get(level);
    ui.curLevel.string = `Lv.${level}`;
    ui.next.active = next !== undefined;
    ui.nextLevel.string = `Lv.${level + 1}`;
    const rows = (current?.fishCfg ?? []).map(([type, capacity], i) => {
      const nextCapacity = next?.fishCfg[i]?.[1];
      const arrow = ui.next.find(`arrow${i}`);
      if (arrow) arrow.active = nextCapacity !== capacity;
      return {
        name: `${i18n(FISH_TYPE_NAME[type] ?? '')}:`,
        curValue: capacity,
        nextValue: nextCapacity ?? '',
      };
    });
    ui.listview.setData(rows);
    ui.btn_upgrade.string = i18n(next ? '升 级' : '鱼缸已满级');
    ui.btn_upgrade.costs = this.costs;
    ui.btn_upgrade.isGrey = !next;
  }

  override addEvents(): void {
    const { FishingBoxLevelUpdate, FishingBoxLevelWaiting, FishingBoxProgressUpdate } = FishingEventType;
    for (const event of [FishingBoxLevelUpdate, FishingBoxLevelWaiting, FishingBoxProgressUpdate] as const)
      this.hear(FishingModule.Ins, event, this.updateView);
    this.hear(WalletModule.Ins, Currency.EPropertyTypeFishGold, this.updateView);
    this.onTap(this.ui.btn_upgrade, this.enlarge);
  }

  private get level(): number {
    return FishingModule.Ins.fishingInfo?.level ?? 0;
  }

  private get next(): FishingBoxUpgradeLO | undefined {
    return FishingBoxUpgradeLO.get(this.level + 1);
  }

  /** Price of the next level. */
  private get costs(): readonly Triple[] {
    return this.next ? readJson<readonly Triple[]>(FishingBoxUpgradeLO.get(this.level)?.costs) : [];
  }

  private enlarge(): void {
    if (!this.next) PopMgr.Ins.show(i18n('当前鱼缸已满级'));
    else if (EntityDataLoader.Ins.checkEnough(this.costs, true)) tankRequests.enlarge();
  }
}
