import { type EventTouch, TouchType } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A finger that has moved less only taps. */
const TAP = 16;

/** Tells when a finger takes its node along, and where it lets go. What is dragged moves it itself. */
export class Draggable extends BaseComponent {
  /** In something that scrolls: seconds that the finger rests first. Moves to the side need no rest. */
  rest = 0;
  /** Answers false when there is nothing to take along. */
  onLift: (touch: EventTouch) => boolean | undefined = () => undefined;
  onMove: (touch: EventTouch) => void = () => {};
  /** Without a touch its node has gone out of sight meanwhile: nothing was chosen. */
  onDrop: (touch?: EventTouch) => void = () => {};
  private isHeld = false;
  private dragging = false;
  private stopWaiting: (() => void) | undefined;

  static of(node: Node): Draggable {
    return node.getComponent(Draggable) ?? node.addComponent(Draggable);
  }

  /** Until the frame after the drop, so that the end of a drag is no tap. */
  get isDragging(): boolean {
    return this.dragging;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_START, this.onStart);
    this.hear(this.node, TouchType.TOUCH_MOVE, this.onTouchMove);
    this.hear(this.node, TouchType.TOUCH_END, this.onEnd);
    this.hear(this.node, TouchType.TOUCH_CANCEL, this.onEnd);
  }

  override onDisable(): void {
    super.onDisable();
    this.stopWaiting?.();
    if (this.dragging && this.isHeld) this.onDrop();
    this.isHeld = false;
    this.dragging = false;
  }

  private onStart(touch: EventTouch): void {
    this.isHeld = true;
    this.dragging = false;
    this.stopWaiting?.();
    if (this.rest) this.stopWaiting = this.scheduleOnce(() => this.lift(touch), this.rest);
  }

  private onTouchMove(touch: EventTouch): void {
    if (!this.isHeld) return;
    const { location, startLocation } = touch;
    const way = Math.hypot(location.x - startLocation.x, location.y - startLocation.y);
    if (!this.dragging && way > TAP) this.lift(touch);
    if (this.dragging) this.onMove(touch);
  }

  private onEnd(touch: EventTouch): void {
    this.stopWaiting?.();
    const isDropped = this.isHeld && this.dragging;
    this.isHeld = false;
    if (!isDropped) return;
    this.scheduleOnce(() => {
      if (!this.isHeld) this.dragging = false;
    });
    this.onDrop(touch);
  }

  private lift(touch: EventTouch): void {
    this.stopWaiting?.();
    if (!this.isHeld || this.dragging) return;
    if (this.onLift(touch) === false) {
      this.isHeld = false;
      return;
    }
    this.dragging = true;
    for (let { parent } = this.node; parent; parent = parent.parent) parent.getComponent(ScrollView)?.letGo();
  }
}
