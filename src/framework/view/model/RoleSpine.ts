import { GameSpine } from '#extension/game/GameSpine';
import type { Color } from '#runtime/Color';

/** The model of a character. Set the quality before the source. Actions may be played before the model is loaded. */
export class RoleSpine extends GameSpine {
  static override settings: readonly string[] = ['_scale', '_isFlipX'];

  private _scale = 1;
  private _isFlipX = false;

  /** Scale of the node on both axes. */
  get scale(): number {
    return this._scale;
  }
  set scale(value: number) {
    this._scale = value;
    this.node.setScale(this._isFlipX ? -value : value, value);
  }

  /** Mirrors the character, so that it faces the other way. */
  get isFlipX(): boolean {
    return this._isFlipX;
  }
  set isFlipX(value: boolean) {
    this._isFlipX = value;
    this.scale = this._scale;
  }

  /** Tint of the character. */
  get color(): Color {
    return this.node.color;
  }
  set color(value: Color | number | string) {
    this.node.color = value;
  }
}
