import { BaseItem } from '#component/ui/item/BaseItem';
import type { AccessData } from '#component/ui/item/CommonAccessItem';
import type { ItemSelecterData } from '#component/ui/item/ItemSelecter';
import type { Triple } from '#config/column/columns';
import { MainWayLO } from '#config/table/items';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { ItemRequests } from '#module/bag/ItemRequests';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType, UseType } from '#proxy/proto/PropProto';
import { MAX_ITEMS_AT_ONCE } from '#rules/growth/bag';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { CommonModule } from '../CommonModule';
import { CommonModuleEventType } from '../CommonModuleEventType';
import { isCounted, rowOf, showHead } from './itemTexts';

export interface ItemDetailData {
  data: BaseEntityDataLoader;
  /** Shows the ways to get the thing from the start. */
  showAccess?: boolean;
}

/** Column `effect`: the contents of a box, or in `compoundNum` the number of chips that make one thing. */
type Effect = readonly Triple[] & { readonly compoundNum?: number };

const SECONDS_PER_DAY = 86400;

/** Details of one thing: what it is and contains, how to get it, and the buttons to use or sell it. */
export class ItemDetailView extends BasePanel<ItemDetailData> {
  override skinName = ResPathUtils.getPrefabPath('view/entites/detai/BaseItemDetailViewSkin');
  override isBlockInputEvents = false;
  private readonly ui = this.parts({
    base_item: BaseItem,
    lb_name: Label,
    lb_sub_name: Label,
    lb_num: Label,
    lb_dt: Label,
    lb_desc: Label,
    img_tier_icon: GameSprite,
    gp_limit: Node,
    lb_limit: Label,
    lb_tips: Label,
    gp_reward: ListView,
    gp_oper: Node,
    mult_opt_group: MultOptGroup,
    gp_btn: Node,
    btn_left: CommonButtonComponent,
    btn_right: CommonButtonComponent,
    btn_show_way: GameButton,
    gp_access: Node,
    gp_ways: ListView,
    gp_sell_reward: Node,
    lb_sell: Label,
    quickAddResBtn: CommonButtonComponent,
  });
  private loader: BaseEntityDataLoader | undefined;
  /** Whether the player can choose a number. */
  private hasChoice = false;
  /** The number that the player has chosen; undefined until then. */
  private chosenNum: number | undefined;
  /** Code of the thing whose ways are listed. */
  private listedCode = 0;
  private act: (() => void) | undefined;

  override initRunData(): void {
    this.ui.quickAddResBtn.node.active = ItemRequests.Ins.canAdd;
  }

  override updateView(data?: ItemDetailData): void {
    if (!data) return;
    this.loader = data.data;
    this.chosenNum = undefined;
    this.listedCode = 0;
    this.act = undefined;
    if (!this.loader) return;
    this.drawHead(this.loader);
    this.showContents(this.loader.canUsedTips() ? [] : this.contents);
    this.drawUse(this.loader);
    this.showWays(data.showAccess === true);
  }

  override addEvents(): void {
    const { btn_left, btn_right, btn_show_way, mult_opt_group, quickAddResBtn, gp_reward } = this.ui;
    this.onTap(btn_left, this.onSell);
    this.onTap(btn_right, this.onAct);
    this.onTap(btn_show_way, this.onToggleWays);
    this.hear(mult_opt_group, MultOptGroupTypes.NumberChanged, this.onNumber);
    this.onTap(quickAddResBtn, this.onQuickAdd);
    this.hear(gp_reward.node, ListEvent.ListItemTouched, (index: number, on: boolean) =>
      gp_reward.selectOnly(on ? index : -1),
    );
    // The amount may change while the card is open, as when a purchase is answered late.
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.updateAmount);
    const { loader } = this;
    if (loader?.type === EntityType.EEntityTypeMoney)
      this.hear(WalletModule.Ins, loader.code, this.updateAmount);
    // Toys aren't in the bag. Their store dispatches this event.
    this.hear(HeroModule.Ins, EHeroEventType.GearUpdate, this.updateAmount);
  }

  // --- description ---

  private drawHead(loader: BaseEntityDataLoader): void {
    const { ui } = this;
    const { color = 0, timeLimitType } = rowOf(loader);
    showHead(ui, loader, color);
    ui.lb_num.node.active = isCounted(loader);
    ui.lb_num.string = amountOf(loader);
    const { expiredDt = 0 } = loader as { expiredDt?: number };
    ui.lb_dt.node.active = expiredDt > 0;
    if (expiredDt > 0) ui.lb_dt.string = expiryText(expiredDt);
    ui.lb_tips.node.active = timeLimitType === 1;
  }

  private updateAmount(): void {
    const { loader, ui } = this;
    if (!loader || ui.lb_num.string === amountOf(loader)) return;
    ui.lb_num.string = amountOf(loader);
    this.drawUse(loader);
  }

  // --- using and selling ---

  private drawUse(loader: BaseEntityDataLoader): void {
    const { ui } = this;
    const limit = loader.canUsedTips();
    ui.gp_limit.active = limit !== '';
    ui.lb_limit.string = limit;
    ui.btn_left.node.active = false;
    ui.btn_right.node.active = false;
    ui.img_tier_icon.source = '';
    this.setMaxBatch(0);
    if (!limit) this.drawButton(loader);
    this.drawSale();
    // Set once, as hiding the chooser would end the player's typing.
    ui.gp_oper.active = this.hasChoice;
    ui.gp_btn.active = ui.btn_right.node.active || ui.btn_left.node.active;
  }

  private drawButton(loader: BaseEntityDataLoader): void {
    const { useType } = rowOf(loader);
    if (useType === UseType.Direct || useType === UseType.Jump) {
      this.offer(i18n('使用'), useType === UseType.Direct ? this.use : undefined);
      this.setMaxBatch(loader.hasNum);
    } else if (useType === UseType.Compound && !isOfOwnHero(loader.code)) {
      this.offer(i18n('合成'), this.compound);
      const { compoundNum } = this.effect;
      this.setMaxBatch(compoundNum ? Math.floor(loader.hasNum / compoundNum) : 0);
      const [only, ...others] = this.contents;
      const isHero = only?.type === EntityType.EEntityTypeHero && !others.length;
      this.ui.img_tier_icon.source = isHero ? GeneralConfig.getHeroTierTag(only.code) : '';
    }
  }

  /** Selling price of one unit. */
  private get price(): Triple | undefined {
    return this.loader && readJson<readonly Triple[]>(rowOf(this.loader).sellRewards)[0];
  }

  private drawSale(): void {
    const { price, ui, loader } = this;
    const isSold = price !== undefined && loader !== undefined && loader.hasNum > 0;
    ui.gp_sell_reward.active = isSold;
    ui.btn_left.node.active = isSold;
    if (!isSold) return;
    if (!this.hasChoice) this.setMaxBatch(loader.hasNum, true);
    this.showPrice();
  }

  private showPrice(): void {
    if (!this.price) return;
    const [income] = times([this.price], this.batch);
    const { name = '', num = 0 } = EntityDataLoader.Ins.getDataLoader(income) ?? {};
    this.ui.lb_sell.string = i18n('出售可得：${0} x${1}', name, NumberFormatUtils.formatNumStyle1(num));
  }

  private onSell(): void {
    if (this.loader) ItemRequests.Ins.sell(this.loader.code, this.batch);
    this.close();
  }

  private offer(words: string, act: (() => void) | undefined): void {
    this.ui.btn_right.node.active = true;
    this.ui.btn_right.string = words;
    this.act = act;
  }

  /** Shows the choice of a number if the item can be used in batches or sold: up to `most`, in one request. */
  private setMaxBatch(most: number, isSale = false): void {
    const maxBatch = Math.min(most, MAX_ITEMS_AT_ONCE);
    const { batchType = 0 } = this.loader ? rowOf(this.loader) : {};
    const { mult_opt_group } = this.ui;
    this.hasChoice = (batchType !== 0 || isSale) && maxBatch > 0;
    if (!this.hasChoice) return;
    mult_opt_group.max = maxBatch;
    mult_opt_group.num = this.chosenNum ?? (batchType === 1 ? maxBatch : 1);
  }

  /** Number of items to use or sell at once. */
  private get batch(): number {
    return this.hasChoice ? this.ui.mult_opt_group.num : 1;
  }

  private get effect(): Effect {
    const { effect } = this.loader ? rowOf(this.loader) : {};
    return readJson<Effect | undefined>(effect) ?? [];
  }

  private get isChoice(): boolean {
    return this.loader !== undefined && rowOf(this.loader).type === ItemType.EPropTypeSelectBox;
  }

  /** Things that the item contains or turns into. */
  private get contents(): ItemSelecterData[] {
    const { effect, loader } = this;
    if (!Array.isArray(effect) || (loader && rowOf(loader).type === ItemType.EPropTypeFashionGift)) return [];
    // The effects of some items are plain numbers.
    const rows = effect.filter(Array.isArray);
    return rows.map(([type, code, num]) => ({ type, code, num, selectEnable: this.isChoice }));
  }

  private showContents(rows: ItemSelecterData[]): void {
    const { gp_reward } = this.ui;
    const { parent } = gp_reward.node;
    if (parent) parent.active = rows.length > 0;
    gp_reward.setData(rows);
  }

  private onNumber(num: number): void {
    this.chosenNum = num;
    this.showPrice();
  }

  private onAct(): void {
    this.act?.();
  }

  private readonly use = (): void => {
    const { loader, batch } = this;
    if (!loader) return;
    const [chosen] = this.ui.gp_reward.getSelectedData() as ItemSelecterData[];
    if (this.isChoice && this.contents.length && !chosen) {
      PopMgr.Ins.show(i18n('“请选择心仪道具后，再使用”'));
      return;
    }
    ItemRequests.Ins.use(loader.code, batch, chosen?.code);
    this.close();
  };

  private readonly compound = (): void => {
    const { loader, batch } = this;
    if (!loader) return;
    if ((this.effect.compoundNum ?? 1) > loader.hasNum) {
      PopMgr.Ins.show(i18n('所需碎片不足'));
      return;
    }
    ItemRequests.Ins.compound(loader.code, batch);
    this.close();
  };

  private onQuickAdd(): void {
    if (this.loader) ItemRequests.Ins.add(this.loader.entity);
  }

  // --- ways to get it ---

  private onToggleWays(): void {
    this.showWays(!this.ui.gp_access.active);
  }

  private showWays(on: boolean): void {
    const { loader } = this;
    this.ui.gp_access.active = on;
    if (!on || !loader || this.listedCode === loader.code) return;
    this.listedCode = loader.code;
    const row = MainWayLO.store.find(
      ({ entityType, code }) => entityType === loader.type && code === loader.code,
    );
    const ways = Array.from(row?.ways ?? [], (wayCode): AccessData => ({ wayCode, callBack: this.onLeave }));
    this.ui.gp_ways.setData(ways.length ? ways : [{}]);
  }

  private readonly onLeave = (): void => {
    this.close();
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.ItemAccessJump);
  };
}

const amountOf = ({ hasNum }: BaseEntityDataLoader): string => i18n`数量：${hasNum}`;

/** Whether the player owns the hero of these chips, who then needs them for stars. */
function isOfOwnHero(chip: number): boolean {
  const { heroChip2subTypeMap, subtype2UuidMap } = HeroModule.Ins;
  return heroChip2subTypeMap[chip] in subtype2UuidMap;
}

function expiryText(expiredDt: number): string {
  const days = Math.ceil((expiredDt - TimerManager.getServerTime()) / SECONDS_PER_DAY);
  return days > 1 ? i18n`有效期：${days}天` : i18n('有效期：今天');
}
