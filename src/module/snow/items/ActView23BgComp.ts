import { BaseComponent } from '#extension/components/BaseComponent';

/** Clouds come back at the right when they have left the window. */
const [LEFT, WAY] = [-640, 1280];

/** Clouds that pass by: what stands before them seems to fly. */
export class ActView23BgComp extends BaseComponent {
  /** A second. */
  private speed = 0;

  setSpeed(speed: number): void {
    this.speed = speed;
  }

  override update(dt: number): void {
    for (const cloud of this.node.children) {
      // Larger ones are nearer.
      cloud.x -= this.speed * cloud.scale * dt;
      if (cloud.x < LEFT) cloud.x += WAY;
    }
  }
}
