import { FillType, Sprite, SpriteType } from '#engine/render/Sprite';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A ring that closes. */
export class CircleProgressBar extends BaseComponent {
  static settings: readonly string[] = ['ring'];

  /** The node's own sprite when it isn't set. */
  ring: Sprite | undefined;

  set data({ maxValue, curValue }: { maxValue: number; curValue: number }) {
    const ring = this.ring ?? this.node.getComponent(Sprite);
    if (!ring) return;
    ring.type = SpriteType.Filled;
    ring.fillType = FillType.Radial;
    ring.fillRange = maxValue > 0 ? curValue / maxValue : 0;
  }
}
