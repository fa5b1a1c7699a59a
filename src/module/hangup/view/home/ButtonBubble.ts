import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { Timers } from '#runtime/Timers';

/** Seconds until the bubble appears, when the buttons no longer move. */
const SHOW_DELAY = 1;
/** Position of the tail's tip, relative to the button. */
const TIP = { x: 0, y: 44 };
/** Height of the bubble with its tail. */
const HEIGHT = 58;
const TAIL_HEIGHT = 12;
/** Distance from the bubble's left edge to the tail. */
const TAIL_X = 55;
const MIN_WIDTH = 110;
/** Margins on both sides of the text together. */
const MARGINS = 36;
const TEXT_COLOR = '#5a3b23';

/** Speech bubble above a button, with which it moves. */
export class ButtonBubble {
  private node: Node | undefined;
  private readonly timers = new Timers(this);
  /** The text and the button for which the bubble was called last. */
  private shown: readonly [words?: string, button?: Node] = [];

  /** Shows a text after `SHOW_DELAY`, and keeps it while it is called for the same. Without a text the bubble disappears. */
  show(words: string | undefined, button: Node | undefined): void {
    const [lastWords, lastButton] = this.shown;
    if (words === lastWords && button === lastButton) return;
    this.hide();
    this.shown = [words, button];
    if (!words || !button) return;
    this.timers.after(SHOW_DELAY, () => {
      if (button.isValid) this.draw(words, button);
    });
  }

  hide(): void {
    this.timers.end();
    this.shown = [];
    if (this.node) this.node.active = false;
  }

  private draw(words: string, button: Node): void {
    // The old bubble was destroyed together with its button.
    if (!this.node?.isValid) this.node = makeBubble();
    const { node } = this;
    const label = node.find('words')?.getComponent(Label);
    if (label) {
      label.string = words;
      const width = Math.max(MIN_WIDTH, label.lengthOf(words) + MARGINS);
      node.setSize(width, HEIGHT);
      node.setAnchor(TAIL_X / width, 0);
      label.node.setPosition(width / 2 - TAIL_X, (HEIGHT + TAIL_HEIGHT) / 2);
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
  words.color = TEXT_COLOR;
  words.addComponent(Label, { fontSize: 22 });
  return node;
}
