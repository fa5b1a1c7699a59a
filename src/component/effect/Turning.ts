import { Component } from '#engine/scene/Component';

/** Turns its node steadily, like the rays of light behind a prize. */
export class Turning extends Component {
  static settings: readonly string[] = ['speed'];

  /** Degrees in a second; above 0, it turns counter-clockwise. */
  speed = -15;

  override update(dt: number): void {
    this.node.angle += this.speed * dt;
  }
}
