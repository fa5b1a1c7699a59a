import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { i18n } from '#runtime/i18n';

/** Vertical positions at which a bubble appears and disappears. */
const [START_Y, END_Y] = [-16, 46];

/** Bubbles that show the purchases of other players, one after the other. */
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

  /** `side`: 0 for the first bubble, else the second. */
  showBubbleTips(buyer: string, goods: string, side: number): void {
    const { bubble0, bubble1, bubbleWords0, bubbleWords1 } = this.ui;
    const [bubble, words] = side ? [bubble1, bubbleWords1] : [bubble0, bubbleWords0];
    stopTweens(bubble);
    words.string = i18n('${0} 买了 ${1}', buyer, goods);
    bubble.y = START_Y;
    bubble.opacity = 0;
    tween(bubble).to(0.3, { opacity: 255, y: 0 }).delay(1.5).to(0.5, { opacity: 0, y: END_Y }).start();
  }

  clear(): void {
    for (const bubble of [this.ui.bubble0, this.ui.bubble1]) {
      stopTweens(bubble);
      bubble.opacity = 0;
    }
  }
}
