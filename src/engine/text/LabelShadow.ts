import { Color } from '#runtime/Color';
import type { ShadowLook } from './draw/TextLook';
import { TextEffect } from './TextEffect';

/** A shadow of the label on the same node, outline included. */
export class LabelShadow extends TextEffect implements ShadowLook {
  static settings: readonly string[] = ['color', 'x', 'y', 'blur'];

  private _color = new Color(0, 0, 0, 110);
  private _x = 0;
  private _y = -2;
  private _blur = 1;

  get color(): Color {
    return this._color;
  }
  set color(value: Color | number | string) {
    this._color = Color.from(value);
    this.redrawText();
  }

  /** Offset from the letters to the right. */
  get x(): number {
    return this._x;
  }
  set x(value: number) {
    this._x = value;
    this.redrawText();
  }

  /** Offset from the letters upwards. */
  get y(): number {
    return this._y;
  }
  set y(value: number) {
    this._y = value;
    this.redrawText();
  }

  /** Width of its soft edge; 0 is sharp. */
  get blur(): number {
    return this._blur;
  }
  set blur(value: number) {
    this._blur = Math.max(0, value);
    this.redrawText();
  }
}
