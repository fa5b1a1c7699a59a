import { FillType, Sprite, SpriteType } from '#engine/render/Sprite';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A progress bar in the form of a ring. */
export class CircleProgressBar extends BaseComponent {
  static settings: readonly string[] = ['ring'];

  /** By default the sprite on the same node. */
  ring: Sprite | undefined;

  set data({ maxValue, curValue }: { maxValue: number; curValue: number }) {
    const ring = this.ring ?? this.node.getComponent(Sprite);
    if (!ring) return;
    ring.type = SpriteType.Filled;
    ring.fillType = FillType.Radial;
    ring.fillRange = maxValue > 0 ? curValue / maxValue : 0;
  }
}
