import { Component } from '#engine/scene/Component';

/** Shakes the field, together with everything below its node. */
export class CameraController extends Component {
  private isOn = true;
  private seconds = 0;
  private passed = 0;
  private range = 0;
  private count = 0;
  private decay = 1;

  /**
   * Shakes the field up and down for `duration` seconds: `count` swings, the first `range` high, each smaller than the
   * previous one by the factor `decay`. A weaker shake doesn't end a stronger one.
   */
  shakeCamera(duration: number, range: number, count = 3, decay = 1): void {
    if (!this.isOn || !(duration > 0) || range < this.swingHeight()) return;
    this.seconds = duration;
    this.range = range;
    this.count = Math.max(1, count);
    this.decay = Math.max(1, decay);
    this.passed = 0;
  }

  setCameraEnable(flag: boolean): void {
    this.isOn = flag;
    if (!flag) this.stop();
  }

  override update(dt: number): void {
    if (!this.seconds) return;
    this.passed += dt;
    if (this.passed >= this.seconds) this.stop();
    else this.node.y = this.swingHeight() * Math.sin((this.passed / this.seconds) * this.count * 2 * Math.PI);
  }

  override onDisable(): void {
    this.stop();
  }

  /** Height of the current swing. */
  private swingHeight(): number {
    if (!this.seconds) return 0;
    const swing = Math.floor((this.passed / this.seconds) * this.count);
    return this.range / this.decay ** swing;
  }

  private stop(): void {
    this.seconds = 0;
    this.node.y = 0;
  }
}
