import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { CommonModule } from '#module/common/CommonModule';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

/** The fish of a hero's tank, by their types. */
export class FishTankMainView extends BasePanel {
  override skinName = 'fish_tank/prefabs/fish_tank_main_view';
  private readonly ui = this.parts({
    fish_tab_bar: TabBarComponent,
    fish_up_info_list: ListView,
    fish_list: ScrollerListComponent,
    back_btn: GameButton,
  });

  override initRunData(): void {
    this.ui.fish_tab_bar.setData([{ index: 0, text: i18n('小型鱼') }]);
    this.ui.fish_up_info_list.setData([]);
    this.ui.fish_list.setData([]);
  }

  override addEvents(): void {
    this.onTap(this.ui.back_btn, () => {
      CommonModule.Ins.switchMainState(Feature.Campaign, true);
      this.close();
    });
  }
}
