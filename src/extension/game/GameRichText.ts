import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { ImageSegment, type ImageStyle, type RichFlow, RichText } from '#engine/text/RichText';
import { shownText } from './GameLabel';
import { GameSprite } from './GameSprite';

/** Width and height of a picture whose tag gives none. */
const USUAL_SIZE = 83;
const anchors: Record<string, number> = { top: 1, center: 0.5 };

/** The rich text of every screen: its pictures are given by path and load by themselves. */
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
    // The next time it shows it needs new ones.
    this.redraw();
  }

  protected override relayout(): void {
    // The first picture finds its node on top again, and so has nothing to load.
    for (const node of this.used.reverse()) {
      node.removeFromParent();
      this.pooled.push(node);
    }
    this.used = [];
    // A copied text has brought its pictures along.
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
    node.setSize(style.imageWidth || USUAL_SIZE, style.imageHeight || USUAL_SIZE);
    this.used.push(node);
    this.node.addChild(node);
    const image = new ImageSegment(node);
    image.offset = style.imageOffset;
    image.event = style.event;
    flow.makeRoom(node.width);
    flow.addImage(image);
  }
}
