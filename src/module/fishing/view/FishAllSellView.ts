import { FishLO } from '#config/table/fishing';
import { FISH_TYPE_NAME } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fishPrice } from '#rules/fishing/tank';
import { i18n } from '#runtime/i18n';
import { askToSell } from '../askToSell';
import { FishingEventType, FishingModule } from '../FishingModule';

const ALL = 0;
const types = [ALL, 1, 2, 3, 4];

/** Fish of the tank that may go: one, or all of a type. The cheapest come first. */
export class FishAllSellView extends BasePanel {
  override skinName = 'fishing/prefabs/fishAllSellView';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    fishes: ScrollerListComponent,
    sale: Node,
    lb_price: Label,
    btn_sell_all: GameButton,
  });
  private type = ALL;
  private fish: Fish_GameDef_S2C[] = [];

  override initRunData(): void {
    this.type = ALL;
    this.ui.tabbar.setData(
      types.map((type) => ({ index: type, text: i18n(type ? (FISH_TYPE_NAME[type] ?? '') : '全部') })),
    );
  }

  override updateView(): void {
    const { ui, type } = this;
    this.fish = [...FishingModule.Ins.fishList]
      .filter(({ code }) => type === ALL || FishLO.get(code)?.type === type)
      .sort((a, b) => fishPrice(a.code) - fishPrice(b.code));
    ui.fishes.replaceAll(this.fish);
    ui.sale.active = this.fish.length > 0;
    ui.lb_price.string = `x${this.fish.reduce((sum, { code }) => sum + fishPrice(code), 0)}`;
  }

  override addEvents(): void {
    this.ui.tabbar.onItemSelectCallback = (type) => {
      this.type = type;
      this.updateView();
    };
    this.hear(this.ui.btn_sell_all, BtnEventType.OnTouchTap, () => askToSell(this.fish));
    this.hear(FishingModule.Ins, FishingEventType.FishingListUpdate, this.updateView);
  }
}
