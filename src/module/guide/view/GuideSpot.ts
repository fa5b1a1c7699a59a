import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Graphics } from '#engine/render/Graphics';
import { Node } from '#engine/scene/Node';
import { SubView } from '#framework/view/base/SubView';

const RADIUS = 118;
/** Width of the dark ring around the target. It reaches beyond the edges of any window. */
const RING_WIDTH = 4000;

/** Darkens everything but the target, after a touch beside it. */
export class GuideSpot extends SubView {
  private readonly ui = this.parts({ shell: Node, shellDark: Graphics, node_guangquan2: Node });

  override init(node: Node): void {
    super.init(node);
    const { shellDark } = this.ui;
    shellDark.strokeColor = '#0e1422';
    shellDark.lineWidth = RING_WIDTH;
    shellDark.circle(0, 0, RADIUS + RING_WIDTH / 2);
    shellDark.stroke();
  }

  light(at: Readonly<Point>): void {
    const { shell, node_guangquan2: ring } = this.ui;
    if (shell.active) return;
    shell.position = at;
    shell.opacity = 0;
    shell.active = true;
    tween(shell).to(0.3, { opacity: 255 }).start();
    ring.position = at;
    ring.active = true;
    ring.setScale(2);
    ring.opacity = 255;
    tween(ring).to(0.4, { scale: 1, opacity: 0 }).start();
  }

  /** Moves the light, if it is on, with its target. */
  follow(to: Readonly<Point>): void {
    const { shell, node_guangquan2: ring } = this.ui;
    shell.position = to;
    ring.position = to;
  }

  clear(): void {
    const { shell, node_guangquan2: ring } = this.ui;
    stopTweens(shell);
    stopTweens(ring);
    shell.active = false;
    ring.active = false;
  }
}
