import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { i18n } from '#runtime/i18n';

/** Where a bubble rises from, and how far. */
const [FROM, RISE] = [-16, 46];

/** Bubbles that tell who has just bought what, one after the other. */
export class LiveStreamRecordBubbleMgr extends BaseComponent {
  private readonly ui = this.parts({
    bubble0: Node,
    bubble1: Node,
    bubbleWords0: Label,
    bubbleWords1: Label,
  });

  override onDisable(): void {
    super.onDisable();
    this.clear();
  }

  /** Names are shown as they are, whatever they look like. */
  showBubbleTips(buyer: string, goods: string, side: number): void {
    const { bubble0, bubble1, bubbleWords0, bubbleWords1 } = this.ui;
    const [bubble, words] = side ? [bubble1, bubbleWords1] : [bubble0, bubbleWords0];
    stopTweens(bubble);
    words.string = i18n('${0} 买了 ${1}', buyer, goods);
    bubble.y = FROM;
    bubble.opacity = 0;
    tween(bubble).to(0.3, { opacity: 255, y: 0 }).delay(1.5).to(0.5, { opacity: 0, y: RISE }).start();
  }

  clear(): void {
    for (const bubble of [this.ui.bubble0, this.ui.bubble1]) {
      stopTweens(bubble);
      bubble.opacity = 0;
    }
  }
}
