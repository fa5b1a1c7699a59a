import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { EaseType } from '#runtime/EaseType';

const SIZE = 30;
const [STAR_INTERVAL, GROW_TIME, FLY_TIME] = [0.18, 0.3, 0.3];
const SCALE = 2;

/** Animation of star points that fly from a cell to the score. */
export class StarFlight extends BaseComponent {
  private readonly flying = new Set<Node>();
  private readonly spare: Node[] = [];

  /** `from` and `to` are world positions. `onArrival` is called for each star. */
  fly(from: Point, to: Point, count: number, onArrival: () => void): void {
    const [start, end] = [this.node.toLocal(from), this.node.toLocal(to)];
    for (let i = 0; i < count; i++) {
      const star = this.spare.pop() ?? this.make();
      this.flying.add(star);
      star.active = true;
      star.setScale(0);
      star.position = start;
      tween(star)
        .delay(STAR_INTERVAL * i)
        .to(GROW_TIME, { scale: SCALE }, { easing: EaseType.OutBack })
        .to(FLY_TIME, { x: end.x, y: end.y, scale: 1 }, { easing: EaseType.InQuad })
        .call(() => {
          this.land(star);
          onArrival();
        })
        .start();
    }
  }

  override onDisable(): void {
    super.onDisable();
    for (const star of [...this.flying]) {
      stopTweens(star);
      this.land(star);
    }
  }

  private make(): Node {
    const star = this.node.addChild(new Node('driftNode'));
    star.setSize(SIZE, SIZE);
    star.addComponent(GameSprite).source = 'kit/star_on';
    return star;
  }

  private land(star: Node): void {
    star.active = false;
    this.flying.delete(star);
    this.spare.push(star);
  }
}
