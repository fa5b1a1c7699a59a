import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { FishingModule } from '../FishingModule';
import { gearSums } from '../gearSums';

/** All that the four pieces of tackle give together. */
export class FishingAttrDetailView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingAttrDetailView';
  private readonly ui = this.parts({ listView: ListView });

  override updateView(): void {
    this.ui.listView.dataProvider = gearSums(FishingModule.Ins.fishEquipInfoList);
  }
}
