import { type EventTouch, TAP_DISTANCE, TouchType } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Reports how a finger drags its node, and where it drops it. The callbacks have to move the node. */
export class Draggable extends BaseComponent {
  /** Seconds until a resting finger starts a drag, for scrolling lists. A move across the list starts it at once. */
  rest = 0;
  /** Called when a drag starts; returns false if there is nothing to drag. */
  onLift: (touch: EventTouch) => boolean | undefined = () => undefined;
  onMove: (touch: EventTouch) => void = () => {};
  /** Called at the end of a drag; without a touch if a phone call or the hiding of the node has ended it. */
  onDrop: (touch?: EventTouch) => void = () => {};
  private isHeld = false;
  /** Id of the finger that holds the node. Others are ignored during a drag. */
  private finger = 0;
  private dragging = false;
  private stopWaiting: (() => void) | undefined;

  static of(node: Node): Draggable {
    return node.getComponent(Draggable) ?? node.addComponent(Draggable);
  }

  /** True until the frame after the drop, so that the end of a drag doesn't count as a tap. */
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
    if (this.isHeld && this.dragging) return;
    this.isHeld = true;
    this.finger = touch.id;
    this.dragging = false;
    this.stopWaiting?.();
    if (this.rest) this.stopWaiting = this.scheduleOnce(() => this.lift(touch), this.rest);
  }

  private onTouchMove(touch: EventTouch): void {
    if (!this.isHeld || touch.id !== this.finger) return;
    const { location, startLocation } = touch;
    const distance = Math.hypot(location.x - startLocation.x, location.y - startLocation.y);
    if (!this.dragging && distance > TAP_DISTANCE) this.lift(touch);
    if (this.dragging) this.onMove(touch);
  }

  private onEnd(touch: EventTouch): void {
    if (touch.id !== this.finger) return;
    this.stopWaiting?.();
    const isDropped = this.isHeld && this.dragging;
    this.isHeld = false;
    if (!isDropped) return;
    this.scheduleOnce(() => {
      if (!this.isHeld) this.dragging = false;
    });
    this.onDrop(touch.isLifted ? touch : undefined);
  }

  private lift(touch: EventTouch): void {
    this.stopWaiting?.();
    if (!this.isHeld || this.dragging) return;
    if (this.onLift(touch) === false) {
      this.isHeld = false;
      return;
    }
    this.dragging = true;
    for (let { parent } = this.node; parent; parent = parent.parent)
      parent.getComponent(ScrollView)?.letGo(touch.id);
  }
}
