import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { type EntityLike, type EntityRecord, recordOf } from '#framework/service/entity/EntityTypes';
import { Color } from '#runtime/Color';
import { type ResourceWay, resourceWays } from '../resource/resourceWays';
import { BrightButtonComponent } from './BrightButtonComponent';
import { type Price, PriceTag } from './PriceTag';

/** Position and height of the label while a price stands above it. */
const LABEL_Y = -18;
const LABEL_HEIGHT = 38;

/** Distance between two things of a price. */
const THING_GAP = 10;
/** Space at each end of the plate behind a price, inside it and from there to the button's edge. */
const [PLATE_PADDING, PLATE_MARGIN] = [8, 4];
/** Smallest scale of a price with several things. If it needs a smaller one, only one of them is shown. */
const MIN_SCALE = 0.8;

const plates: Partial<Record<BTN_COLOR, string>> = {
  [BTN_COLOR.GREEN]: 'btn/common_img_lv3',
  [BTN_COLOR.YELLOW]: 'btn/common_img_huangk',
  [BTN_COLOR.GRAY]: 'btn/common_img_huik',
  [BTN_COLOR.PURPLE]: 'btn/common_img_zik',
  [BTN_COLOR.BLUE]: 'btn/common_img_lank',
};

/** The common button with a price on it, which turns red when the player can't pay. */
export class ColorCostBtnComponent extends BrightButtonComponent {
  static override settings: readonly string[] = ['notEnoughColor', 'fixStyle'];

  private readonly ui = this.parts({ costNode: Node, costBg: GameSprite });
  notEnoughColor: Color = new Color(230, 0, 0);
  /** Whether the label keeps its place when a price is shown. */
  fixStyle = false;
  private price: EntityRecord | undefined;
  /** Things of the price, which is redrawn when the player's stock of them changes. */
  private things: readonly EntityRecord[] = [];
  /** Draws the price. */
  private write = (): void => {};
  private followed: readonly ResourceWay[] = [];
  private labelHeight: number | undefined;
  private plateWidth: number | undefined;

  get cost(): EntityRecord | undefined {
    return this.price;
  }
  set cost(value: EntityLike | undefined) {
    const prefix = this.string ? 'x' : '';
    const price = value && recordOf(value);
    this.price = price;
    this.keepWriting(price ? [price] : [], () => this.showPrices(price ? [this.priceOf(price, prefix)] : []));
  }

  /**
   * A price of several things. If they don't all fit, only one is shown: the first that the player lacks, to explain
   * why paying is impossible, or else the first.
   */
  set costs(value: Iterable<EntityLike>) {
    const things = Array.from(value, recordOf);
    const prefix = this.string ? 'x' : '';
    this.keepWriting(things, () => {
      const prices = things.map((thing) => this.priceOf(thing));
      const lacking = prices.findIndex(({ isShort }) => isShort);
      const single = things[Math.max(0, lacking)];
      this.price = single;
      const hasRoom = things.length > 1 && this.scaleFor(prices) >= MIN_SCALE;
      this.showPrices(hasRoom || !single ? prices : [this.priceOf(single, prefix)]);
    });
  }

  /** For prices that `cost` can't express. */
  writeCost(icon: string, words: string): void {
    this.keepWriting([], () => this.showPrices([{ icon, words, isShort: false }]));
  }

  override onEnable(): void {
    super.onEnable();
    this.follow();
    this.write();
  }

  override onDisable(): void {
    super.onDisable();
    this.unfollow();
  }

  protected override _onColorChange(): void {
    super._onColorChange();
    const plate = plates[this.color];
    if (plate) this.ui.costBg.source = ResPathUtils.getCommonTexturePath(plate);
  }

  /** Draws a price now, and again whenever the player's stock of its things changes. */
  private keepWriting(things: readonly EntityRecord[], write: () => void): void {
    this.unfollow();
    this.things = things;
    this.write = write;
    if (this.enabledInHierarchy) this.follow();
    write();
  }

  private follow(): void {
    this.unfollow();
    this.followed = this.things.flatMap(({ type, code }) => resourceWays.find(type, code) ?? []);
    for (const way of this.followed) way.addEvent(this, this.rewrite);
  }

  private unfollow(): void {
    for (const way of this.followed) way.removeEvent(this, this.rewrite);
    this.followed = [];
  }

  private rewrite(): void {
    this.write();
  }

  private priceOf({ type, code, num = 0 }: EntityRecord, prefix = ''): Price {
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code);
    const words = num > 0 ? NumberFormatUtils.formatNumStyle1(num, prefix) : '';
    return { icon: loader?.icon ?? '', words, isShort: (loader?.hasNum ?? 0) < num };
  }

  private get tags(): PriceTag[] {
    return this.ui.costNode.children.flatMap((node) => node.getComponent(PriceTag) ?? []);
  }

  private showPrices(prices: readonly Price[]): void {
    const { costNode, costBg } = this.ui;
    this.showCostLine(prices.length > 0);
    this.tags.forEach((tag, place) => {
      tag.node.active = place < prices.length;
      if (tag.node.active) tag.show(prices[place], this.notEnoughColor);
    });
    this.plateWidth ??= costBg.node.width;
    const scale = prices.length ? this.scaleFor(prices) : 1;
    costNode.scale = scale;
    const length = prices.length ? this.lengthOf(prices) * scale + 2 * PLATE_PADDING : 0;
    // With a single thing the plate keeps its usual width, unless the text is longer.
    costBg.node.width = prices.length > 1 ? length : Math.max(this.plateWidth, length);
  }

  /** Scale at which the things fit side by side; 0 when there are more of them than tags. */
  private scaleFor(prices: readonly Price[]): number {
    if (prices.length > this.tags.length) return 0;
    return Math.min(1, (this.node.width - 2 * (PLATE_PADDING + PLATE_MARGIN)) / this.lengthOf(prices));
  }

  private lengthOf(prices: readonly Price[]): number {
    const [tag] = this.tags;
    return prices.reduce((sum, { words }) => sum + THING_GAP + tag.lengthFor(words), -THING_GAP);
  }

  /** Shows or hides the price, and moves the label to make room for it. */
  private showCostLine(on: boolean): void {
    this.ui.costNode.active = on;
    this.ui.costBg.node.active = on;
    const node = this.label?.node;
    if (!node || this.fixStyle) return;
    this.labelHeight ??= node.height;
    node.y = on ? LABEL_Y : 0;
    // A long text must not take a second line over the price.
    node.height = on ? Math.min(LABEL_HEIGHT, this.labelHeight) : this.labelHeight;
  }
}
