import { BufferImageSource, Container, Sprite, Texture, TilingSprite } from 'pixi.js';
import { Color } from '#runtime/Color';
import type { SpriteFrame } from '../assets/SpriteFrame';
import type { Vec4 } from '../math/geometry';
import { Component } from '../scene/Component';
import type { Picture } from '../scene/Picture';

/** Number of pixels in the texture that holds the gradient. */
const STEPS = 64;

export interface GradientColors {
  begin_color?: Color | number | string;
  mid_color?: Color | number | string;
  end_color?: Color | number | string;
  /** Where the middle colour stands: 0 at the top, 1 at the bottom. */
  mid_pos?: number;
  /** x, y: how often the pattern repeats across and down. z, w: its shift, as a share of the pattern. */
  repeat_tex_tiling?: Readonly<Vec4>;
}

/** Fills its node with three colours that run into one another from top to bottom, under a repeated pattern. */
export class GradientBackground extends Component {
  static settings: readonly string[] = ['colors', 'pattern'];

  private currentColors: Required<GradientColors> = {
    begin_color: 0xffffff,
    mid_color: 0xffffff,
    end_color: 0xffffff,
    mid_pos: 0.5,
    repeat_tex_tiling: { x: 1, y: 1, z: 0, w: 0 },
  };
  private patternFrame: SpriteFrame | undefined;
  private readonly pixels = new Uint8Array(STEPS * 4);
  private source: BufferImageSource | undefined;
  private gradient: Sprite | undefined;
  private tiles: TilingSprite | undefined;
  private picture: Picture | undefined;

  get colors(): GradientColors {
    return this.currentColors;
  }
  /** Values that are left out stay as they are. */
  set colors(value: GradientColors) {
    this.currentColors = { ...this.currentColors, ...value };
    if (this.source) this.paint();
  }

  /** A light picture that is repeated over the colours. */
  get pattern(): SpriteFrame | undefined {
    return this.patternFrame;
  }
  set pattern(value: SpriteFrame | undefined) {
    this.patternFrame = value;
    if (this.source) this.paint();
  }

  override onEnable(): void {
    if (!this.picture) {
      this.source = new BufferImageSource({ resource: this.pixels, width: 1, height: STEPS });
      this.gradient = new Sprite(new Texture({ source: this.source }));
      this.tiles = new TilingSprite();
      const view = new Container({ children: [this.gradient, this.tiles] });
      this.picture = { view, fit: () => this.fit() };
    }
    this.node.setPicture(this.picture);
    this.picture.view.renderable = true;
    this.paint();
  }

  override onDisable(): void {
    if (this.picture) this.picture.view.renderable = false;
    this.node.requestDraw();
  }

  override onDestroy(): void {
    if (!this.picture) return;
    this.node.dropPicture(this.picture.view, { children: true });
    this.source?.destroy();
  }

  private paint(): void {
    const { begin_color, mid_color, end_color, mid_pos } = this.currentColors;
    const [begin, middle, end] = [begin_color, mid_color, end_color].map((color) => Color.from(color));
    for (let i = 0; i < STEPS; i++) {
      const at = i / (STEPS - 1);
      const upper = at < mid_pos;
      const [from, to] = upper ? [begin, middle] : [middle, end];
      const part = upper ? at / mid_pos : (at - mid_pos) / Math.max(1 - mid_pos, 1e-6);
      const mix = (a: number, b: number) => Math.round(a + (b - a) * part);
      this.pixels.set([mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), 255], i * 4);
    }
    this.source?.update();
    this.fit();
    this.node.requestDraw();
  }

  private fit(): void {
    const { gradient, tiles, node, patternFrame } = this;
    if (!gradient || !tiles) return;
    const { width, height, anchorX, anchorY } = node;
    for (const view of [gradient, tiles]) {
      view.position.set(-width * anchorX, -height * (1 - anchorY));
      view.setSize(width, height);
    }
    tiles.visible = !!patternFrame;
    if (!patternFrame) return;
    const { x, y, z, w } = this.currentColors.repeat_tex_tiling;
    tiles.texture = patternFrame.texture;
    tiles.tileScale.set(width / x / patternFrame.texture.width, height / y / patternFrame.texture.height);
    tiles.tilePosition.set((z * width) / x, (w * height) / y);
  }
}
