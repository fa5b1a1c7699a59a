import { type Container, NineSliceSprite, Sprite as PlainSprite, type Texture, TilingSprite } from 'pixi.js';
import { Mathf } from '#runtime/Mathf';
import type { SpriteFrame } from '../assets/SpriteFrame';
import { Component } from '../scene/Component';
import type { Picture } from '../scene/Picture';
import { FilledPicture } from './FilledPicture';
import { FillType, SpriteType } from './SpriteType';

export { FillType, SpriteType };

interface TexturePicture extends Picture {
  readonly view: Container & { texture: Texture };
}

/** A picture that can only be scaled: it is stretched to its node. */
class SimplePicture implements Picture {
  readonly view: PlainSprite;
  fitX = 1;
  fitY = 1;

  constructor(
    private readonly sprite: Sprite,
    texture: Texture,
  ) {
    this.view = new PlainSprite(texture);
  }

  fit(): void {
    const { node } = this.sprite;
    const { width, height } = this.view.texture;
    this.view.anchor.set(node.anchorX, 1 - node.anchorY);
    this.fitX = width ? node.width / width : 1;
    this.fitY = height ? node.height / height : 1;
    node.applyScale();
  }
}

/** A picture whose width and height can be set. */
class SizedPicture implements Picture {
  constructor(
    private readonly sprite: Sprite,
    readonly view: NineSliceSprite | TilingSprite,
  ) {}

  fit(): void {
    const { node } = this.sprite;
    this.view.anchor.set(node.anchorX, 1 - node.anchorY);
    this.view.setSize(Math.max(node.width, 0), Math.max(node.height, 0));
  }
}

/** Shows a picture on its node. A node without a size takes the picture's. */
export class Sprite extends Component {
  static settings: readonly string[] = ['type', 'spriteFrame', 'fillType', 'fillRange', 'taken'];

  private shown: SpriteFrame | undefined;
  private kind = SpriteType.Simple;
  private picture: TexturePicture | undefined;
  /** The size that the node has taken from its picture. Once something else resizes the node, it keeps that size. */
  private taken: readonly [width: number, height: number] = [0, 0];
  private filled = 1;
  private direction = FillType.Horizontal;

  get spriteFrame(): SpriteFrame | undefined {
    return this.shown;
  }
  set spriteFrame(value: SpriteFrame | undefined) {
    if (value === this.shown) return;
    this.shown = value;
    this.redraw();
  }

  get type(): SpriteType {
    return this.kind;
  }
  set type(value: SpriteType) {
    if (value === this.kind) return;
    this.kind = value;
    this.dropPicture();
    this.redraw();
  }

  get fillType(): FillType {
    return this.direction;
  }
  set fillType(value: FillType) {
    this.direction = value;
    this.refill();
  }

  /** The part of a filled picture that shows, 0 to 1. */
  get fillRange(): number {
    return this.filled;
  }
  set fillRange(value: number) {
    this.filled = Mathf.clamp(value, 0, 1);
    this.refill();
  }

  override onEnable(): void {
    this.redraw();
  }

  override onDisable(): void {
    if (this.picture) this.picture.view.renderable = false;
    this.node.requestDraw();
  }

  override onDestroy(): void {
    this.dropPicture();
  }

  private refill(): void {
    if (!(this.picture instanceof FilledPicture)) return;
    this.picture.fill(this.direction, this.filled);
    this.node.requestDraw();
  }

  private redraw(): void {
    // Until the sprite is enabled, the node may still get its size and settings.
    if (!this.enabledInHierarchy) return;
    const { node, shown } = this;
    this.node.requestDraw();
    if (!shown) {
      this.dropPicture();
      return;
    }
    const [width, height] = this.taken;
    // The node gets its size before the picture is made, which then needs no scale.
    if (node.width === width && node.height === height) {
      this.taken = [shown.width, shown.height];
      node.setSize(shown.width, shown.height);
    }
    const { texture } = shown;
    if (this.picture) {
      const { view } = this.picture;
      view.texture = texture;
      if (view instanceof NineSliceSprite) Object.assign(view, bordersOf(texture));
      view.renderable = true;
      this.picture.fit?.();
    } else {
      this.picture = this.makePicture(texture);
      node.setPicture(this.picture);
    }
  }

  private makePicture(texture: Texture): TexturePicture {
    switch (this.kind) {
      case SpriteType.Sliced:
        return new SizedPicture(this, new NineSliceSprite({ texture, ...bordersOf(texture) }));
      case SpriteType.Tiled:
        return new SizedPicture(this, new TilingSprite({ texture }));
      case SpriteType.Filled: {
        const picture = new FilledPicture(this.node, texture);
        picture.fill(this.direction, this.filled);
        return picture;
      }
      default:
        return new SimplePicture(this, texture);
    }
  }

  private dropPicture(): void {
    const { picture } = this;
    this.picture = undefined;
    if (picture) this.node.dropPicture(picture.view);
  }
}

/** The texture's borders, or 0 where it has none: the drawing library would use other defaults. */
function bordersOf({ defaultBorders: borders }: Texture) {
  return {
    leftWidth: borders?.left ?? 0,
    rightWidth: borders?.right ?? 0,
    topHeight: borders?.top ?? 0,
    bottomHeight: borders?.bottom ?? 0,
  };
}
