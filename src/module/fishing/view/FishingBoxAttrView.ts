import { FishLO } from '#config/table/fishing';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { roomForAll } from '#rules/fishing/tank';
import { askToSell } from '../askToSell';
import { FishIconItemComponent } from '../component/FishIconItemComponent';
import { FishingEventType, FishingModule } from '../FishingModule';
import { giftWords } from '../fishWords';
import { FishAllSellView, FishingBoxView } from '../views';

type Fish = Fish_GameDef_S2C;

/** Width of a fish's description, beside the sell button and without it. */
const [WIDTH_WITH_BUTTON, FULL_WIDTH] = [250, 420];

const colorOf = ({ code }: Fish) => FishLO.get(code)?.color ?? 0;

/** The fish in the tank, the best first. */
export class FishingBoxAttrView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingBoxAttrView';
  private readonly ui = this.parts({
    list_type: ScrollerListComponent,
    cur_fishIconItem: FishIconItemComponent,
    label_desc: Label,
    lb_gift: Label,
    capacity_lb: Label,
    btn_sell: GameButton,
    btn_selll_all: GameButton,
    btn_aquarium: GameButton,
  });
  private fish: Fish[] = [];
  private chosen: Fish | undefined;

  override initRunData(): void {
    this.chosen = undefined;
    this.ui.list_type.scrollToIndex(0);
  }

  override updateView(): void {
    const { ui } = this;
    const { fishList, fishingInfo } = FishingModule.Ins;
    this.fish = [...fishList].sort((a, b) => colorOf(b) - colorOf(a) || a.code - b.code);
    const { length } = this.fish;
    const capacity = roomForAll(fishingInfo?.level ?? 0);
    ui.capacity_lb.string = `${length}/${capacity}`;
    ui.btn_selll_all.node.active = length > 0;
    const freePlaces = Array.from({ length: length ? Math.max(0, capacity - length) : 0 }, () => ({
      code: 0,
    }));
    ui.list_type.setData([...this.fish, ...freePlaces], { keepPlace: true });
    // The selected fish stays selected when the list changes.
    this.choose(
      Math.max(
        this.fish.findIndex(({ uuid }) => uuid === this.chosen?.uuid),
        0,
      ),
    );
  }

  override addEvents(): void {
    const { list_type, btn_sell, btn_selll_all, btn_aquarium } = this.ui;
    this.hear(list_type, ListEvent.ItemTapped, (index) => {
      if (this.fish[index]) this.choose(index);
    });
    this.onTap(btn_sell, () => this.chosen && askToSell([this.chosen]));
    this.onTap(btn_selll_all, () => UIMgr.Ins.open(FishAllSellView, UILayerType.View));
    this.onTap(btn_aquarium, () => UIMgr.Ins.open(FishingBoxView, UILayerType.View));
    this.hear(FishingModule.Ins, FishingEventType.FishingListUpdate, this.updateView);
    // The tank can be enlarged while this view is open, from the aquarium above it.
    this.hear(FishingModule.Ins, FishingEventType.FishingBoxLevelUpdate, this.updateView);
  }

  private choose(index: number): void {
    const { ui } = this;
    const fish = this.fish[index];
    this.chosen = fish;
    ui.list_type.selectOnly(fish ? index : -1);
    ui.cur_fishIconItem.node.active = fish !== undefined;
    ui.cur_fishIconItem.code = fish?.code ?? 0;
    ui.lb_gift.string = fish ? giftWords(fish.code) : '';
    const canBeSold = Boolean(fish && FishLO.get(fish.code)?.basePrice?.length);
    ui.btn_sell.node.active = canBeSold;
    ui.label_desc.node.width = canBeSold ? WIDTH_WITH_BUTTON : FULL_WIDTH;
  }
}
