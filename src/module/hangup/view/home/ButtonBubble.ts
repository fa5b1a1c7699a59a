import { SpriteType } from '#engine/render/SpriteType';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { LabelOutline } from '#engine/text/LabelOutline';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { UIUtils } from '#framework/view/UIUtils';

/** The buttons have come to rest by then. */
const DELAY = 1;
const OFFSET = 50;
const SIZE = [92, 70] as const;

/** A few words over a button. */
export class ButtonBubble {
  private node: Node | undefined;
  private label: Label | undefined;
  private timer = 0;

  constructor(private readonly root: Node) {}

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
    this.node ??= this.make();
    this.node.active = true;
    if (this.label) this.label.string = words;
    const { x, y } = this.root.toLocal(button.toWorld({ x: 0, y: 0 }));
    this.node.setPosition(x + OFFSET, y + OFFSET);
  }

  private make(): Node {
    const node = this.root.addChild(new Node('buttonBubble'));
    node.setSize(...SIZE);
    // The words stand in the middle of the bubble, above its tail.
    node.setAnchor(0.5, 0.74);
    const ground = node.addComponent(GameSprite, { type: SpriteType.Sliced });
    ground.source = ResPathUtils.getCommonTexturePath('btn/common_img_qipao');
    const words = node.addChild(new Node('words'));
    words.y = -11;
    words.addComponent(LabelOutline, { width: 2 });
    this.label = words.addComponent(Label, { fontSize: 17 });
    UIUtils.setCommonFont('stfont_0', this.label);
    return node;
  }
}
