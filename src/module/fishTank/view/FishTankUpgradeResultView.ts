import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';

/** Shows which values a new level of the tank has changed. */
export class FishTankUpgradeResultView extends BasePanel {
  override skinName = 'fish_tank/prefabs/fish_tank_upgrade_result_view';
  readonly ui = this.parts({ fish_up_info_list: ListView });
}
