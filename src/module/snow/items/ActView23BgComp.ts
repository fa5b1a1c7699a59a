import { BaseComponent } from '#extension/components/BaseComponent';

/** A cloud that has passed the left edge returns at the right, one track width further. */
const [LEFT_EDGE, TRACK_WIDTH] = [-640, 1280];

/** Clouds that move to the left, so that the airships before them seem to fly. */
export class ActView23BgComp extends BaseComponent {
  /** Units per second for a cloud of scale 1. */
  private speed = 0;

  setSpeed(speed: number): void {
    this.speed = speed;
  }

  override update(dt: number): void {
    for (const cloud of this.node.children) {
      // Larger clouds are nearer, so they pass faster.
      cloud.x -= this.speed * cloud.scale * dt;
      if (cloud.x < LEFT_EDGE) cloud.x += TRACK_WIDTH;
    }
  }
}
