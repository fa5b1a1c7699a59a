import { Color } from '#runtime/Color';
import type { OutlineLook } from './draw/TextLook';
import { TextEffect } from './TextEffect';

/** An outline around the letters of the label on the same node. */
export class LabelOutline extends TextEffect implements OutlineLook {
  static settings: readonly string[] = ['color', 'width'];

  private _color = new Color(58, 38, 22);
  private _width = 2;

  get color(): Color {
    return this._color;
  }
  set color(value: Color | number | string) {
    this._color = Color.from(value);
    this.redrawText();
  }

  /** Distance by which the outline extends beyond the letters. */
  get width(): number {
    return this._width;
  }
  set width(value: number) {
    this._width = Math.max(0, value);
    this.redrawText();
  }
}
