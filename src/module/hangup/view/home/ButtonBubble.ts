import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { TimeMgr } from '#runtime/TimeMgr';

/** The buttons have come to rest by then. */
const DELAY = 1;
/** The tip of its tail, above the button's picture. */
const TIP = { x: 0, y: 44 };
/** Its height, and how much of that is its tail. The tail stands so far from the left edge. */
const [HEIGHT, TAIL, TAIL_X] = [58, 12, 55];
const LEAST = 110;
/** Beside the words. */
const EDGES = 36;
const INK = '#5a3b23';

/** A few words over a button. They move with it. */
export class ButtonBubble {
  private node: Node | undefined;
  private timer = 0;

  /** Without words nothing shows. */
  show(words: string | undefined, button: Node | undefined): void {
    this.hide();
    if (!words || !button) return;
    this.timer = TimeMgr.callLater(DELAY, () => {
      this.timer = 0;
      if (button.isValid) this.draw(words, button);
    });
  }

  hide(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    if (this.node) this.node.active = false;
  }

  private draw(words: string, button: Node): void {
    // It goes with its button.
    if (!this.node?.isValid) this.node = makeBubble();
    const { node } = this;
    const label = node.find('words')?.getComponent(Label);
    if (label) {
      label.string = words;
      const width = Math.max(LEAST, label.lengthOf(words) + EDGES);
      node.setSize(width, HEIGHT);
      node.setAnchor(TAIL_X / width, 0);
      label.node.setPosition(width / 2 - TAIL_X, (HEIGHT + TAIL) / 2);
    }
    if (node.parent !== button) button.addChild(node);
    node.zIndex = 2;
    node.setPosition(TIP.x, TIP.y);
    node.active = true;
  }
}

function makeBubble(): Node {
  const node = new Node('buttonBubble');
  node.addComponent(GameSprite, { type: SpriteType.Sliced, source: 'kit/callout' });
  const words = node.addChild(new Node('words'));
  words.color = INK;
  words.addComponent(Label, { fontSize: 22 });
  return node;
}
