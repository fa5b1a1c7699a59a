import { FishLO } from '#config/table/fishing';
import { FISH_TYPE_NAME } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { fishPrice } from '#rules/fishing/tank';
import { i18n } from '#runtime/i18n';
import { askToSell } from '../askToSell';
import { FishingEventType, FishingModule } from '../FishingModule';

const ALL = 0;
const types = [ALL, 1, 2, 3, 4];

/** Sells several fish of the tank at once. The cheapest come first. */
export class FishAllSellView extends BasePanel {
  override skinName = 'fishing/prefabs/fishAllSellView';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    fishes: ScrollerListComponent,
    sale: Node,
    lb_price: Label,
    btn_choose_all: GameButton,
    btn_sell_all: GameButton,
  });
  private fish: Fish_GameDef_S2C[] = [];
  /** Uuids of the selected fish. */
  private readonly chosen = new Set<string>();

  override initRunData(): void {
    this.reset();
    this.ui.tabbar.currentIndex = ALL;
    this.ui.tabbar.setData(
      types.map((type) => ({ index: type, text: i18n(type ? (FISH_TYPE_NAME[type] ?? '') : '全部') })),
    );
  }

  override updateView(): void {
    const { ui } = this;
    const type = ui.tabbar.currentIndex;
    this.fish = [...FishingModule.Ins.fishList]
      .filter(({ code }) => type === ALL || FishLO.get(code)?.type === type)
      .sort((a, b) => fishPrice(a.code) - fishPrice(b.code));
    ui.fishes.setData(this.fish, { keepPlace: true });
    ui.sale.active = this.fish.length > 0;
    this.showChosen();
  }

  override addEvents(): void {
    this.ui.tabbar.onItemSelectCallback = () => {
      this.reset();
      this.updateView();
    };
    this.hear(this.ui.fishes, ListEvent.ItemTapped, (index) => {
      const { uuid } = this.fish[index];
      if (!this.chosen.delete(uuid)) this.chosen.add(uuid);
      this.showChosen();
    });
    this.onTap(this.ui.btn_choose_all, () => {
      const areAllChosen = this.chosenFish.length === this.fish.length;
      for (const { uuid } of this.fish) areAllChosen ? this.chosen.delete(uuid) : this.chosen.add(uuid);
      this.showChosen();
    });
    this.onTap(this.ui.btn_sell_all, () => {
      if (this.chosenFish.length) askToSell(this.chosenFish);
      else PopMgr.Ins.addMidMsg(i18n('请先选择要出售的鱼'));
    });
    this.hear(FishingModule.Ins, FishingEventType.FishingListUpdate, this.updateView);
  }

  private reset(): void {
    this.chosen.clear();
    this.ui.fishes.scrollToIndex(0);
  }

  private get chosenFish(): Fish_GameDef_S2C[] {
    return this.fish.filter(({ uuid }) => this.chosen.has(uuid));
  }

  private showChosen(): void {
    const { ui, chosenFish } = this;
    for (const [index, { uuid }] of this.fish.entries())
      ui.fishes.setItemSelect(index, this.chosen.has(uuid));
    ui.lb_price.string = `x${chosenFish.reduce((sum, { code }) => sum + fishPrice(code), 0)}`;
    UIUtils.setGrey(ui.btn_sell_all.node, !chosenFish.length);
  }
}
