import { Mathf } from '#runtime/Mathf';
import { type EventTouch, TouchType } from '../input/EventTouch';
import { Component } from '../scene/Component';
import type { Node } from '../scene/Node';
import type { ProgressBar } from './ProgressBar';

export enum SliderEvent {
  Slide = 'slide',
}

declare module '../scene/NodeEvents' {
  interface NodeEventMap {
    [SliderEvent.Slide]: [slider: Slider];
  }
}

/** A knob on a line, from 0 at the left to 1 at the right. */
export class Slider extends Component {
  static settings: readonly string[] = ['handle', 'bar', 'progress'];

  handle: Node | undefined;
  /** An optional bar that shows the same progress. */
  bar: ProgressBar | undefined;
  private part = 0;

  get progress(): number {
    return this.part;
  }
  set progress(value: number) {
    this.part = Mathf.clamp(value, 0, 1);
    this.show();
  }

  override onEnable(): void {
    this.node.on(TouchType.TOUCH_START, this.onDrag, this);
    this.node.on(TouchType.TOUCH_MOVE, this.onDrag, this);
    this.show();
  }

  override onDisable(): void {
    this.node.off(TouchType.TOUCH_START, this.onDrag, this);
    this.node.off(TouchType.TOUCH_MOVE, this.onDrag, this);
  }

  private onDrag(touch: EventTouch): void {
    const { width, anchorX } = this.node;
    this.progress = width ? touch.locationIn(this.node).x / width + anchorX : 0;
    this.node.emit(SliderEvent.Slide, this);
  }

  private show(): void {
    if (this.bar) this.bar.progress = this.part;
    if (this.handle && this.node) this.handle.x = (this.part - this.node.anchorX) * this.node.width;
  }
}
