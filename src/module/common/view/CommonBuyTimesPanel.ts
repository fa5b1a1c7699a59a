import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { PublicBuyCostLO } from '#config/table/shops';
import { Label } from '#engine/text/Label';
import { GameRichText } from '#extension/game/GameRichText';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { i18n } from '#runtime/i18n';
import { onNextDay } from '../onNextDay';
import { PriceLadder, type PriceRow } from './PriceLadder';

export interface CommonBuyTimesData {
  /** Feature whose prices apply if there is no `targetConfig`. */
  moduleId?: number;
  /** Prices by number of the purchase, counted from 1. */
  targetConfig?: ReadonlyMap<number, PriceRow>;
  /**
   * Number of purchases already made in this period. Callers pass a getter: an earlier purchase may still be pending
   * when the panel opens, and raises the price.
   */
  readonly hasBuyNum: number;
  /** Maximum number of purchases in this period. */
  maxBuyNum?: number;
  /** Number that the player owns. Callers pass a getter if it can change by itself. */
  curNum?: number;
  /** Maximum number that the player may own. */
  maxNum?: number;
  /** What is bought. */
  itemCfg?: { type: number; code: number };
  /** What is bought, if it has no entity type. */
  target?: { name: string; icon: string };
  bottom_tips?: string;
  fail_buy_tips?: string;
  buyCB?: (count: number) => void;
}

/** Seconds between two looks at the price. A new one has to show at least that long before a tap pays it. */
const PRICE_INTERVAL = 0.5;

/** Lets the player choose how many to buy; the price may rise with each one. `buyCB` sends the request. */
export class CommonBuyTimesPanel extends BasePanel<CommonBuyTimesData> {
  override skinName = ResPathUtils.getPrefabPath('view/common/commonBuyTimesSkin');
  private readonly ui = this.parts({
    tipsTxt: Label,
    targetItem: BaseItem,
    numChooseGroup: MultOptGroup,
    costBtn: ColorCostBtnComponent,
    bottom_tipsTxt: GameRichText,
  });
  private params: CommonBuyTimesData = { hasBuyNum: 0 };
  private prices = new PriceLadder([]);
  /** `hasBuyNum` for which the price was drawn. */
  private drawnBuyNum = 0;
  /** `hasBuyNum` for which the player has had time to read the price. */
  private shownBuyNum = 0;
  /** Number that the player can afford, within the limits. */
  private maxCount = 0;
  private count = 1;

  override updateView(data?: CommonBuyTimesData): void {
    if (!data) return;
    this.params = data;
    this.prices = new PriceLadder(priceRowsOf(data));
    if (!this.prices.currency) {
      PopMgr.Ins.show(i18n('无配置'));
      this.close(false);
      return;
    }
    const { hasBuyNum } = data;
    this.shownBuyNum = hasBuyNum;
    if (this.room <= 0) PopMgr.Ins.show(i18n('次数已达上限'));
    this.showTarget();
    this.ui.bottom_tipsTxt.node.active = Boolean(data.bottom_tips);
    this.ui.bottom_tipsTxt.string = data.bottom_tips ?? '';
    this.ui.numChooseGroup.min = 1;
    this.ui.numChooseGroup.num = 1;
    this.drawPrice();
  }

  /** Shows the current price of the chosen number, or of what the player can still afford. */
  private drawPrice(): void {
    const { hasBuyNum } = this.params;
    this.drawnBuyNum = hasBuyNum;
    this.maxCount = this.room > 0 ? this.prices.affordable(hasBuyNum, Math.min(this.left, this.room)) : 0;
    const { numChooseGroup } = this.ui;
    numChooseGroup.max = Math.max(this.maxCount, 1);
    this.choose(numChooseGroup.num);
  }

  /** The answer to an earlier purchase raises the price while the panel is open. */
  private followPrice(): void {
    if (this.params.hasBuyNum === this.drawnBuyNum) this.shownBuyNum = this.drawnBuyNum;
    else this.drawPrice();
  }

  override addEvents(): void {
    this.hear(this.ui.numChooseGroup, MultOptGroupTypes.NumberChanged, this.onNumber);
    this.onTap(this.ui.costBtn, this.onBuy);
    this.timers.every(PRICE_INTERVAL, this.followPrice);
    // What is sold may have closed at midnight, as at the end of a week.
    onNextDay(this.hearing, () => this.close());
  }

  /** Number of purchases left in this period. */
  private get left(): number {
    return (this.params.maxBuyNum ?? Number.MAX_SAFE_INTEGER) - this.params.hasBuyNum;
  }

  /** Number that the player can own in addition. Stamina that comes back may use it up while the panel is open. */
  private get room(): number {
    const { curNum = 0, maxNum = Number.MAX_SAFE_INTEGER } = this.params;
    return maxNum - curNum;
  }

  private showTarget(): void {
    const { itemCfg, target } = this.params;
    const loader = itemCfg && EntityDataLoader.Ins.getDataLoader({ ...itemCfg, num: 1 });
    const { targetItem, tipsTxt } = this.ui;
    targetItem.loader = loader;
    if (!loader && target) targetItem.ui.icon.source = target.icon;
    const name = loader?.name ?? target?.name;
    tipsTxt.string = name ? i18n`兑换${name}` : '---';
  }

  private choose(count: number): void {
    this.count = Math.max(1, Math.min(count, this.maxCount));
    const { costBtn, targetItem } = this.ui;
    costBtn.string = i18n`兑换${this.count}次`;
    costBtn.writeCost(this.prices.currency?.icon ?? '', String(this.total));
    targetItem.ui.num.string = String(this.count);
  }

  private get total(): number {
    return this.prices.total(this.params.hasBuyNum, this.count);
  }

  private onNumber(num: number): void {
    this.choose(num);
  }

  private onBuy(): void {
    const { buyCB, fail_buy_tips } = this.params;
    if (!buyCB) return;
    // The player sees the new price before paying it.
    if (this.params.hasBuyNum !== this.shownBuyNum) {
      this.updateView(this.params);
      UIMgr.Ins.ignoreSecondTap();
      return;
    }
    if ((this.prices.currency?.hasNum ?? 0) < this.total && this.left > 0) {
      PopMgr.Ins.show(i18n('货币不足'));
    } else if (this.left <= 0 || this.room <= 0) PopMgr.Ins.show(fail_buy_tips ?? i18n('次数已达上限'));
    else {
      buyCB(this.count);
      this.close();
    }
  }
}

/** Prices by number of the purchase. */
function priceRowsOf({ targetConfig, moduleId }: CommonBuyTimesData): Iterable<readonly [number, PriceRow]> {
  if (targetConfig) return targetConfig;
  return PublicBuyCostLO.store
    .filter(({ type }) => type === moduleId)
    .map((row) => [row.num, row as PriceRow] as const);
}
