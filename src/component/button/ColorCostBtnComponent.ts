import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import type { GameSprite } from '#extension/game/GameSprite';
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
  static override settings: readonly string[] = [
    'costNode',
    'costIcon',
    'costNum',
    'costBg',
    'notEnoughColor',
    'fixStyle',
  ];

  costNode: Node | undefined;
  costIcon: GameSprite | undefined;
  costNum: Label | MathLabel | undefined;
  costBg: GameSprite | undefined;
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
    if (this.costIcon) this.costIcon.source = loader?.icon ?? '';
    const num = value.num ?? 0;
    this.writeNum(num);
    this.colorNum((loader?.hasNum ?? 0) < num);
  }

  /** For prices that `cost` can't express: shows or hides the line, and makes room for it. */
  showCostLine(on: boolean): void {
    if (this.costNode) this.costNode.active = on;
    if (this.costBg) this.costBg.node.active = on;
    const node = this.label?.node;
    if (!node || this.fixStyle) return;
    this.labelHeight ??= node.height;
    node.y = on ? LABEL_Y : 0;
    // A long text must not take a second line over the price.
    node.height = on ? Math.min(LABEL_HEIGHT, this.labelHeight) : this.labelHeight;
  }

  override onLoad(): void {
    super.onLoad();
    if (this.costIcon) this.costIcon.genMipmaps = true;
    this.normalColor ??= this.costNum?.node.color;
  }

  protected override _onColorChange(): void {
    super._onColorChange();
    const plate = plates[this.color];
    if (this.costBg && plate) this.costBg.source = ResPathUtils.getCommonTexturePath(plate);
  }

  private writeNum(num: number): void {
    const { costNum } = this;
    if (!costNum) return;
    const prefix = this.string ? 'x' : '';
    if (!(num > 0)) costNum.string = '';
    else if (costNum instanceof MathLabel) NumberFormatUtils.formatNumStyleToMathValue(num, costNum, prefix);
    else costNum.string = NumberFormatUtils.formatNumStyle1(num, prefix);
  }

  private colorNum(isLacking: boolean): void {
    const node = this.costNum?.node;
    if (!node) return;
    this.normalColor ??= node.color;
    node.color = isLacking ? this.notEnoughColor : this.normalColor;
  }
}
