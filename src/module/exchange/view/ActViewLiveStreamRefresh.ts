import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ListView } from '#framework/view/list/ListView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { BagModule } from '#module/bag/BagModule';
import { BagModuleEventType } from '#module/bag/BagModuleEventType';
import { type LivePresent, liveShop } from '#rules/activities/liveShop';
import type { LivePresentCell } from '../items/ActViewLiveStreamBagItem';
import { ActViewLiveStreamPreview } from '../views';

/** Values of `costType`: the player pays the present's price, or gives one already owned. */
const [PAYS_PRICE, GIVES_PRESENT] = [1, 2];

/** Choice of a present for the streamer of the Live Shop. Each brings other goods. */
export class ActViewLiveStreamRefresh extends ActivityBasePanel {
  override skinName = 'activity/prefabs/views/ActViewLiveStreamRefresh';
  private readonly ui = this.parts({
    ScrollView: ListView,
    lb_name: Label,
    lb_desc: Label,
    btn_preview: GameButton,
    btnUse: ColorCostBtnComponent,
  });
  private chosen = 0;

  override initRunData(): void {
    this.chosen = 0;
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    const { presents } = this;
    const present = presents.find(({ round }) => round === this.chosen) ?? presents[0];
    this.ui.btnUse.node.active = present !== undefined;
    if (!present) return;
    this.chosen = present.round;
    this.ui.ScrollView.setData(presents.flatMap((each) => this.cellOf(each)));
    this.drawChosen(present);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btnUse, this.send);
    this.onTap(this.ui.btn_preview, this.preview);
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.updateView());
  }

  private get presents(): readonly LivePresent[] {
    return this.act.read(liveShop)?.config.shop.presents ?? [];
  }

  private cellOf({ round: id, things: [thing] }: LivePresent): LivePresentCell[] {
    const info = thing && EntityDataLoader.Ins.getDataLoader(thing);
    const choose = (present: number) => {
      this.chosen = present;
      this.updateView();
    };
    return info ? [{ id, info, isChoose: id === this.chosen, choose }] : [];
  }

  private drawChosen({ price, things }: LivePresent): void {
    const { ui } = this;
    const [[type = 0, code = 0] = []] = things;
    const thing = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code);
    ui.lb_name.string = thing?.name ?? '';
    ui.lb_desc.string = thing?.desc ?? '';
    // A player who has the present gives it, and pays nothing.
    ui.btnUse.costs = (this.isOwned(things) ? things : price).slice(0, 1);
  }

  private isOwned(things: LivePresent['things']): boolean {
    return EntityDataLoader.Ins.checkEnough(things.slice(0, 1));
  }

  private send(): void {
    const present = this.presents.find(({ round }) => round === this.chosen);
    if (!present || this.act.mustWait()) return;
    const { round: refreshId, things } = present;
    this.act.operate(
      { oper: 2, refreshId, costType: this.isOwned(things) ? GIVES_PRESENT : PAYS_PRICE },
      (failure) => {
        if (!failure) this.close();
      },
    );
  }

  /** Shows the goods that the selected present may bring. */
  private preview(): void {
    const { shop, pools = [] } = this.act.read(liveShop)?.config ?? {};
    const slots = shop?.slots.filter(({ round }) => round === this.chosen) ?? [];
    const shown = pools.filter(({ pool }) => slots.some((slot) => slot.pool === pool));
    const list = shown.flatMap(({ goods }) => goods.map(({ gifts }) => ({ id: this.chosen, reward: gifts })));
    UIMgr.Ins.open(ActViewLiveStreamPreview, UILayerType.View, list);
  }
}
