import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { FishingEventType, FishingModule } from '../FishingModule';
import { gearSums } from '../gearSums';

/** Sums of the attributes of all four pieces of tackle. */
export class FishingAttrDetailView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingAttrDetailView';
  private readonly ui = this.parts({ listView: ListView });

  override updateView(): void {
    this.ui.listView.setData(gearSums(FishingModule.Ins.fishEquipInfoList));
  }

  override addEvents(): void {
    // An upgrade may be answered after the panel has opened.
    this.hear(FishingModule.Ins, FishingEventType.FishEquipInfoUpdate, this.updateView);
  }
}
