import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { Color } from '#framework/runtime/Color';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { MathLabel } from '#framework/view/text/MathLabel';
import { BrightButtonComponent } from './BrightButtonComponent';

/** Makes room for the cost line above. */
const LABEL_Y = -18;
const LABEL_HEIGHT = 38;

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

  private readonly ui = this.parts({
    costNode: Node,
    costIcon: GameSprite,
    costNum: MathLabel,
    costBg: GameSprite,
  });
  notEnoughColor: Color = new Color(230, 0, 0);
  /** The label keeps its place. */
  fixStyle = false;
  private price: EntityRecord | undefined;
  private normalColor: Color | undefined;
  private labelHeight: number | undefined;

  get cost(): EntityRecord | undefined {
    return this.price;
  }
  set cost(value: EntityRecord | undefined) {
    this.price = value;
    this.showCostLine(value !== undefined && value !== null);
    if (!value) return;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(value.type, value.code);
    this.ui.costIcon.source = loader?.icon ?? '';
    const num = value.num ?? 0;
    this.writeNum(num);
    this.colorNum((loader?.hasNum ?? 0) < num);
  }

  /** For prices that `cost` can't express. */
  writeCost(icon: string, words: string): void {
    this.showCostLine(true);
    this.ui.costIcon.source = icon;
    this.ui.costNum.string = words;
  }

  /** Shows or hides the line, and makes room for it. */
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

  override onLoad(): void {
    super.onLoad();
    this.ui.costIcon.genMipmaps = true;
    this.normalColor ??= this.ui.costNum.node.color;
  }

  protected override _onColorChange(): void {
    super._onColorChange();
    const plate = plates[this.color];
    if (plate) this.ui.costBg.source = ResPathUtils.getCommonTexturePath(plate);
  }

  private writeNum(num: number): void {
    const { costNum } = this.ui;
    const prefix = this.string ? 'x' : '';
    if (!(num > 0)) costNum.string = '';
    else NumberFormatUtils.formatNumStyleToMathValue(num, costNum, prefix);
  }

  private colorNum(isLacking: boolean): void {
    const { node } = this.ui.costNum;
    this.normalColor ??= node.color;
    node.color = isLacking ? this.notEnoughColor : this.normalColor;
  }
}
