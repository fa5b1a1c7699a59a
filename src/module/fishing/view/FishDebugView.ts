import { FishLO } from '#config/table/fishing';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

/** The testers' list of all kinds of fish. */
export class FishDebugView extends BasePanel {
  override skinName = 'fishing/prefabs/fishDebugView';
  private readonly ui = this.parts({ list_fish: ScrollerListComponent });

  override updateView(): void {
    this.ui.list_fish.setData(FishLO.store.getValues());
  }
}
