import { Mathf } from '#runtime/Mathf';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { Look, LookEffect } from './look/Look';

/** Darkens its node and all that hangs there, whatever colours they have: 1 is as it is, 0 black. */
export class Brightness extends Component {
  static settings: readonly string[] = ['brightness'];
  private part = 1;
  private readonly keeper = new LookEffect(Look.None);

  get brightness(): number {
    return this.part;
  }
  set brightness(value: number) {
    this.part = Mathf.clamp(value, 0, 1);
    if (this.enabledInHierarchy) this.apply(this.part);
  }

  override onEnable(): void {
    this.node.needGroup().addEffect(this.keeper);
    this.apply(this.part);
  }

  override onDisable(): void {
    this.apply(1);
    this.node.needGroup().removeEffect(this.keeper);
  }

  private apply(part: number): void {
    const level = Math.round(part * 255);
    this.node.needGroup().tint = (level << 16) | (level << 8) | level;
    frame.dirty = true;
  }
}
