import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { FishingModule } from '../FishingModule';
import { gearSums } from '../gearSums';

/** Sums of the attributes of all four pieces of tackle. */
export class FishingAttrDetailView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingAttrDetailView';
  private readonly ui = this.parts({ listView: ListView });

  override updateView(): void {
    this.ui.listView.setData(gearSums(FishingModule.Ins.fishEquipInfoList));
  }
}
