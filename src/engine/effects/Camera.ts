import { shake } from '../motion/shake';
import type { Tween } from '../motion/Tween';
import { Component } from '../scene/Component';
import type { Node } from '../scene/Node';

/** The view of the scene below its node, which can shake. Disabling it ends the shaking. */
export class Camera extends Component {
  private shaking: Tween<Node> | undefined;
  private restY = 0;

  /** Shakes the view up and down. A new shake takes the place of a running one. */
  shake(seconds: number, height: number, count: number, decay: number): void {
    this.stopShaking();
    if (!this.enabledInHierarchy || seconds <= 0 || count < 1) return;
    this.restY = this.node.y;
    this.shaking = shake(this.node, seconds, height, Math.round(count), decay || 1).start();
  }

  override onDisable(): void {
    this.stopShaking();
  }

  private stopShaking(): void {
    if (!this.shaking?.isRunning) return;
    this.shaking.stop();
    this.node.y = this.restY;
  }
}
