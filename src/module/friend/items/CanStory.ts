import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Seconds until each picture appears. */
const PICTURE_DELAYS = [0.3, 0.75, 1.2];

/** Explains cans to new players in three pictures, which appear one after the other. */
export class CanStory extends BaseComponent {
  private readonly ui = this.parts({ scene1: Node, scene2: Node, scene3: Node, step1: Node, step2: Node });

  override onLoad(): void {
    super.onLoad();
    this.node.touchless = true;
  }

  override onEnable(): void {
    super.onEnable();
    const { scene1, scene2, scene3, step1, step2 } = this.ui;
    const pictures = [[scene1], [step1, scene2], [step2, scene3]];
    for (const [i, nodes] of pictures.entries()) {
      for (const node of nodes) {
        node.scale = 0;
        tween(node).delay(PICTURE_DELAYS[i]).to(0.25, { scale: 1 }, { easing: 'OutBack' }).start();
      }
    }
  }
}
