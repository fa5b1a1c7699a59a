import { shake } from '../motion/shake';
import type { Tween } from '../motion/Tween';
import { Component } from '../scene/Component';
import type { Node } from '../scene/Node';

/** Looks at the world that hangs below its node. While it is off, the world is seen steadily. */
export class Camera extends Component {
  private shaking: Tween<Node> | undefined;
  private rest = 0;

  /** Shakes the view up and down. A new shake takes the place of a running one. */
  shake(seconds: number, height: number, count: number, decay: number): void {
    this.calm();
    if (!this.enabledInHierarchy || seconds <= 0 || count < 1) return;
    this.rest = this.node.y;
    this.shaking = shake(this.node, seconds, height, Math.round(count), decay || 1).start();
  }

  override onDisable(): void {
    this.calm();
  }

  private calm(): void {
    if (!this.shaking?.isRunning) return;
    this.shaking.stop();
    this.node.y = this.rest;
  }
}
