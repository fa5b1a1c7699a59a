import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { UIUtils } from '#framework/view/UIUtils';
import { TimeMgr } from '#runtime/TimeMgr';

/** The buttons have come to rest by then. */
const DELAY = 1;
/** Above its own button, clear of the next one. */
const PLACE = [16, 66] as const;
const SIZE = [92, 70] as const;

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
    if (label) label.string = words;
    if (node.parent !== button) button.addChild(node);
    node.zIndex = 2;
    node.setPosition(...PLACE);
    node.active = true;
  }
}

function makeBubble(): Node {
  const node = new Node('buttonBubble');
  node.setSize(...SIZE);
  // The words stand in the middle of the bubble, above its tail.
  node.setAnchor(0.5, 0.74);
  const ground = node.addComponent(GameSprite, { type: SpriteType.Sliced });
  ground.source = ResPathUtils.getCommonTexturePath('btn/common_img_qipao');
  const words = node.addChild(new Node('words'));
  words.y = -11;
  words.addComponent(LabelOutline, { width: 2 });
  const label = words.addComponent(Label, { fontSize: 17 });
  UIUtils.setCommonFont('stfont_0', label);
  return node;
}
