import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { ImageSegment, type ImageStyle, type RichFlow, RichText } from '#engine/text/RichText';
import { shownText } from './GameLabel';
import { GameSprite } from './GameSprite';

/** Default width and height of a picture. */
const DEFAULT_IMAGE_SIZE = 83;
const anchors: Record<string, number> = { top: 1, center: 0.5 };

/** The rich text of every screen: its pictures are given by path and load automatically. */
export class GameRichText extends RichText {
  private used: Node[] = [];
  private pooled: Node[] = [];

  override onLoad(): void {
    super.onLoad();
    this.string = shownText(this.string);
  }

  override start(): void {
    super.start();
    if (this.imageAtlas) return;
    this.imageAtlas = new Map();
    this.redraw();
  }

  override onDisable(): void {
    super.onDisable();
    const nodes = [...this.used, ...this.pooled];
    this.used = [];
    this.pooled = [];
    if (!nodes.length) return;
    for (const node of nodes) node.destroy();
    // Creates new image nodes when the text shows again.
    this.redraw();
  }

  protected override relayout(): void {
    // Reversed, because the pool is used from its end: each picture gets its old node back and loads nothing.
    for (const node of this.used.reverse()) {
      node.removeFromParent();
      this.pooled.push(node);
    }
    this.used = [];
    // A cloned text contains the image nodes of the original.
    for (const child of [...this.node.children]) {
      if (!child.isMade) continue;
      child.removeFromParent();
      this.pooled.push(child);
    }
    super.relayout();
  }

  protected override layOutImage(style: ImageStyle, flow: RichFlow): void {
    const node = this.pooled.pop() ?? new Node('image');
    node.isMade = true;
    const sprite = node.getComponent(GameSprite) ?? node.addComponent(GameSprite);
    sprite.type = SpriteType.Sliced;
    sprite.source = style.src;
    node.setAnchor(0, anchors[style.imageAlign ?? ''] ?? 0);
    node.setSize(style.imageWidth || DEFAULT_IMAGE_SIZE, style.imageHeight || DEFAULT_IMAGE_SIZE);
    this.used.push(node);
    this.node.addChild(node);
    const image = new ImageSegment(node);
    image.offset = style.imageOffset;
    image.event = style.event;
    flow.makeRoom(node.width);
    flow.addImage(image);
  }
}
