import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

/** Lets the player choose a fish for a hero's tank. */
export class FishTankChooseFishView extends BasePanel {
  override skinName = 'fish_tank/prefabs/fish_tank_choose_fish_view';
  private readonly ui = this.parts({
    fish_list: ScrollerListComponent,
    comfirm_btn: GameButton,
    backBtn: GameButton,
  });

  override initRunData(): void {
    this.ui.fish_list.setData([]);
  }

  override addEvents(): void {
    for (const button of [this.ui.comfirm_btn, this.ui.backBtn]) this.onTap(button, () => this.close());
  }
}
