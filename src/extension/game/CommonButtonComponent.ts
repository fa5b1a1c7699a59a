import { BTN_COLOR } from '#core/constant/ClientEnum';
import type { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { GameButton } from './GameButton';
import type { GameSprite } from './GameSprite';

interface ButtonLook {
  texture: string;
  label: string;
  outline?: string;
}

const looks: Partial<Record<BTN_COLOR, ButtonLook>> = {
  [BTN_COLOR.GREEN]: { texture: 'btn/common_btn_lv', label: '#301e1b' },
  [BTN_COLOR.YELLOW]: { texture: 'btn/common_btn_huangse', label: '#301e1b' },
  [BTN_COLOR.GRAY]: { texture: 'btn/common_btn_huise', label: '#301e1b' },
  [BTN_COLOR.PURPLE]: { texture: 'btn/common_btn_zise', label: '#301e1b' },
  [BTN_COLOR.BLUE]: { texture: 'btn/common_btn_lanse', label: '#301e1b' },
  [BTN_COLOR.SMALL_BROWN]: { texture: 'btn/common_btn_xiaoanniu', label: '#ffdfc2', outline: '#291605' },
  [BTN_COLOR.SMALL_GREY]: { texture: 'btn/common_btn_xiaoanniuhui', label: '#bfb2a9', outline: '#403731' },
  [BTN_COLOR.SMALL_GREEN]: { texture: 'btn/common_btn_xiaoanniulv', label: '#e4ffc8', outline: '#05290d' },
  [BTN_COLOR.SMALL_RED]: { texture: 'btn/common_btn_xiaoanniuhong', label: '#fae0c5', outline: '#291605' },
  [BTN_COLOR.RED]: { texture: 'btn/common_btn_hongse', label: '#301e1b' },
};

export interface ButtonData {
  icon?: string;
  color?: BTN_COLOR;
  label?: string;
}

/** The common labelled button: a background by colour, a label in a matching colour, and an optional icon. */
export class CommonButtonComponent extends GameButton {
  static override settings: readonly string[] = ['spriteBg', 'label', 'icon', '_color'];

  spriteBg: GameSprite | undefined;
  label: Label | undefined;
  icon: GameSprite | undefined;
  protected _data: ButtonData | undefined;
  private _color = BTN_COLOR.NONE;

  get color(): BTN_COLOR {
    return this._color;
  }
  set color(value: BTN_COLOR) {
    this._color = value;
    if (!this.spriteBg) return;
    this.isGrey = false;
    const look = looks[value];
    this.spriteBg.source = look ? ResPathUtils.getCommonTexturePath(look.texture) : '';
    if (look && this.label) {
      this.label.node.color = look.label;
      if (look.outline) {
        const outline = this.label.getComponent(LabelOutline) ?? this.label.node.addComponent(LabelOutline);
        outline.color = look.outline;
      }
    }
    this._onColorChange();
  }

  set btnColor(value: BTN_COLOR) {
    this.color = value;
  }

  get string(): string {
    return this.label?.string ?? '';
  }
  set string(value: string) {
    if (this.label) this.label.string = value;
  }

  override start(): void {
    super.start();
    if (!this.spriteBg || this._color === BTN_COLOR.NONE) return;
    const { isGrey } = this;
    this.spriteBg.source = '';
    this.color = this._color;
    this.isGrey = isGrey;
  }

  setData(data: ButtonData | undefined): void {
    this._data = data;
    if (!data) return;
    if (data.icon) this.setIcon(data.icon);
    if (data.color) this.color = data.color;
    this.string = data.label || '';
  }

  setIcon(path: string): void {
    if (this.icon) this.icon.source = path;
  }

  /** Called after each change of the background's colour. */
  protected _onColorChange(): void {}
}
