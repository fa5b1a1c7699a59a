import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Animated gift of a panel: it pops up at each opening, then the light around it pulses and its sparks twinkle. */
export class GiftBag extends BaseComponent {
  private readonly ui = this.parts({ spine1: Node, spine2: Node, spine3: Node });

  override onEnable(): void {
    super.onEnable();
    const { spine1, spine2, spine3 } = this.ui;
    spine1.setScale(0.3);
    tween(spine1).to(0.18, { scale: 1.16 }).to(0.1, { scale: 0.96 }).to(0.08, { scale: 1 }).start();
    tween(spine2).to(1.2, { scale: 1.12 }).to(1.2, { scale: 1 }).repeatForever().start();
    tween(spine3).to(0.6, { opacity: 90 }).to(0.6, { opacity: 255 }).repeatForever().start();
  }

  override onDisable(): void {
    super.onDisable();
    for (const node of Object.values(this.ui)) stopTweens(node);
  }
}
