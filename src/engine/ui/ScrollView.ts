import { Mathf } from '#runtime/Mathf';
import type { DragTaker } from '../input/DragTaker';
import { DOUBLE_TAP_TIME, type EventTouch, TAP_DISTANCE, TouchType } from '../input/EventTouch';
import type { Point } from '../math/geometry';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { type Node, NodeEvent } from '../scene/Node';
import { Glide } from './Glide';

/** Sent on the scroll view's own node. */
export enum ScrollEvent {
  Start = 'scroll-start',
  Scroll = 'scroll',
  /** Also after a scroll that code started. */
  End = 'scroll-end',
}

declare module '../scene/NodeEvents' {
  interface NodeEventMap {
    [ScrollEvent.Start]: [view: ScrollView];
    [ScrollEvent.Scroll]: [view: ScrollView];
    [ScrollEvent.End]: [view: ScrollView];
  }
}

/** Maximum distance between the two halves of a double tap, in design units. */
const DOUBLE_TAP_DISTANCE = 40;

/**
 * Shows a part of a larger content, which fingers drag and code moves. The offset is 0 at the content's upper left and
 * grows to the right and down.
 */
export class ScrollView extends Component implements DragTaker {
  static settings: readonly string[] = ['content', 'horizontal', 'vertical', 'elastic', 'alwaysBounce'];
  readonly isDragTaker = true;

  horizontal = false;
  vertical = true;
  /** Whether the content can be pulled past its ends; it springs back. */
  elastic = true;
  /** Whether the content can be pulled even when all of it shows. */
  alwaysBounce = false;
  /** Injected: the key of the content's part that a touched node shows now. Parts may move, and nodes show other parts. */
  keyOf: (target: Node) => unknown = () => undefined;
  private inner: Node | undefined;
  /** The current offset, to the right and down. */
  protected readonly at: Point = { x: 0, y: 0 };
  /** The fingers that may drag the content, each with the key of the part that it has touched. */
  private readonly fingers = new Map<number, unknown>();
  /** The finger that drags the content: the one that has begun to move last, as another may rest on the phone. */
  private dragger: number | undefined;
  private lastTap: { readonly touch: EventTouch; readonly key: unknown } | undefined;
  private readonly glideX = new Glide();
  private readonly glideY = new Glide();
  private moving = false;
  private ending = false;

  get content(): Node {
    return this.inner as Node;
  }
  set content(value: Node) {
    this.inner?.off(NodeEvent.SizeChanged, this.place, this);
    this.inner = value;
    value?.on(NodeEvent.SizeChanged, this.place, this);
    if (this.node) this.place();
  }

  override onEnable(): void {
    this.node.on(NodeEvent.SizeChanged, this.place, this);
    this.place();
  }

  override onDisable(): void {
    this.node.off(NodeEvent.SizeChanged, this.place, this);
    this.fingers.clear();
    this.dragger = undefined;
    this.stop();
    this.moveTo(
      Mathf.clamp(this.at.x, 0, this.maxOffset('x')),
      Mathf.clamp(this.at.y, 0, this.maxOffset('y')),
    );
  }

  get isDragging(): boolean {
    return this.dragger !== undefined;
  }

  /** Key of the part that was tapped last. */
  get tappedKey(): unknown {
    return this.lastTap?.key;
  }

  get isMoving(): boolean {
    return this.moving;
  }

  /** y is 0 at the top and grows as the player scrolls down; x is 0 at the left and falls below 0 to the right. */
  getScrollOffset(): Point {
    return { x: 0 - this.at.x, y: this.at.y };
  }

  getMaxScrollOffset(): Point {
    return { x: this.maxOffset('x'), y: this.maxOffset('y') };
  }

  /** The content's position; y grows as the player scrolls down, and is below 0 when pulled past the top. */
  get contentPosition(): Point {
    return this.getScrollOffset();
  }
  set contentPosition(value: Readonly<Point>) {
    this.stop();
    this.moveTo(0 - value.x, value.y);
  }

  /** Scrolls to an offset from the upper left, at most to the content's end. With 0 seconds it jumps. */
  scrollToOffset(offset: Readonly<Point>, seconds = 0): void {
    const x = this.horizontal ? Mathf.clamp(offset.x, 0, this.maxOffset('x')) : this.at.x;
    const y = this.vertical ? Mathf.clamp(offset.y, 0, this.maxOffset('y')) : this.at.y;
    this.stop();
    if (seconds <= 0) {
      this.moveTo(x, y);
      this.sendEnd();
      return;
    }
    this.glideX.go(this.at.x, x, seconds);
    this.glideY.go(this.at.y, y, seconds);
    this.run();
  }

  scrollToTop(seconds = 0): void {
    this.scrollToOffset({ x: this.at.x, y: 0 }, seconds);
  }
  scrollToBottom(seconds = 0): void {
    this.scrollToOffset({ x: this.at.x, y: this.maxOffset('y') }, seconds);
  }
  scrollToLeft(seconds = 0): void {
    this.scrollToOffset({ x: 0, y: this.at.y }, seconds);
  }
  scrollToRight(seconds = 0): void {
    this.scrollToOffset({ x: this.maxOffset('x'), y: this.at.y }, seconds);
  }
  /** 1 is the top, 0 the bottom. */
  scrollToPercentVertical(part: number, seconds = 0): void {
    this.scrollToOffset({ x: this.at.x, y: (1 - Mathf.clamp(part, 0, 1)) * this.maxOffset('y') }, seconds);
  }

  /** Keeps the visible part in place after the content has grown above it, also during a drag or a glide. */
  keepPlace(grown: number): void {
    this.glideY.shift(grown);
    this.moveTo(this.at.x, this.at.y + grown);
  }

  /** Stops a running movement where it is. */
  stop(): void {
    this.glideX.stop();
    this.glideY.stop();
    if (!this.moving) return;
    this.moving = false;
    frame.tweens.remove(this.motion);
    this.sendEnd();
  }

  /** Stops following a finger, as it drags something inside the content instead. */
  letGo(finger: number): void {
    this.fingers.delete(finger);
  }

  follows(finger: number): boolean {
    return this.fingers.has(finger);
  }

  watch(touch: EventTouch): boolean {
    if (touch.type === TouchType.TOUCH_START) {
      this.fingers.set(touch.id, this.keyOf(touch.target));
      if (this.isDragging) return false;
      this.glideX.hold(touch.time);
      this.glideY.hold(touch.time);
      return this.catch(touch);
    }
    if (!this.fingers.has(touch.id)) return false;
    if (touch.type === TouchType.TOUCH_MOVE) return this.drag(touch);
    const key = this.fingers.get(touch.id);
    this.fingers.delete(touch.id);
    if (this.isDragging && touch.id !== this.dragger) return false;
    // The touch may also have stopped the content while it was springing back.
    if (this.isDragging || this.isAstray) this.release(touch);
    else {
      this.lastTap = { touch, key };
      // The node below the finger may show another part since the touch began. That one isn't tapped.
      return touch.type === TouchType.TOUCH_END && this.keyOf(touch.target) !== key;
    }
    return false;
  }

  wheel(dx: number, dy: number): boolean {
    const axis =
      this.vertical && this.maxOffset('y') > 0
        ? 'y'
        : this.horizontal && this.maxOffset('x') > 0
          ? 'x'
          : undefined;
    if (!axis) return false;
    const distance = axis === 'y' ? dy : dx || dy;
    const next = Mathf.clamp(this.at[axis] + distance, 0, this.maxOffset(axis));
    if (next === this.at[axis]) return false;
    this.stop();
    this.moveTo(axis === 'x' ? next : this.at.x, axis === 'y' ? next : this.at.y);
    this.sendEnd();
    return true;
  }

  /** Whether the content is at an offset where it must not stay. */
  protected get isAstray(): boolean {
    const { x, y } = this.at;
    return x !== Mathf.clamp(x, 0, this.maxOffset('x')) || y !== Mathf.clamp(y, 0, this.maxOffset('y'));
  }

  /** Lets the content glide on after the finger has let go. */
  protected release({ time }: EventTouch): void {
    this.dragger = undefined;
    const bounce = this.elastic;
    this.glideX.fling(this.at.x, this.horizontal ? this.maxOffset('x') : 0, bounce, time);
    this.glideY.fling(this.at.y, this.vertical ? this.maxOffset('y') : 0, bounce, time);
    this.run();
  }

  /** Moves the content in each frame of a glide. It joins the frames only for that time. */
  private readonly motion = {
    update: (dt: number): void => {
      const x = this.glideX.step(this.at.x, dt);
      const y = this.glideY.step(this.at.y, dt);
      this.moveTo(x, y);
      if (this.glideX.running || this.glideY.running) return;
      this.stop();
      // The content may have become shorter on the way.
      this.place();
    },
  };

  /** Starts a movement. Its end event comes in a later frame, so that callers have time to listen for it. */
  private run(): void {
    this.moving = true;
    frame.tweens.add(this.motion);
  }

  /** Sends the end event. A jump to another offset in a listener sends no second one. */
  private sendEnd(): void {
    if (this.ending) return;
    this.ending = true;
    this.node.emit(ScrollEvent.End, this);
    this.ending = false;
  }

  /** Stops a moving list under a touch, which then counts as a drag and taps nothing. So does a stray tap. */
  private catch(touch: EventTouch): boolean {
    const isFast = this.moving && (this.glideX.fast || this.glideY.fast);
    if (isFast || this.isStray(touch)) this.beginDrag(touch);
    else this.stop();
    return this.isDragging;
  }

  private beginDrag({ id }: EventTouch): void {
    this.dragger = id;
    this.stop();
    this.node.emit(ScrollEvent.Start, this);
  }

  /** Whether a touch is the second half of a double tap, and another part has moved under the finger since the first. */
  private isStray({ id, time, location }: EventTouch): boolean {
    const { touch, key } = this.lastTap ?? {};
    if (!touch || time - touch.time >= DOUBLE_TAP_TIME) return false;
    const distance = Math.hypot(location.x - touch.location.x, location.y - touch.location.y);
    return distance < DOUBLE_TAP_DISTANCE && this.fingers.get(id) !== key;
  }

  private drag(touch: EventTouch): boolean {
    const { id, location, previous, startLocation, time } = touch;
    const to = this.node.toLocal(location);
    const from = this.node.toLocal(previous);
    if (!this.isDragging || id === this.dragger) {
      if (this.movable('x')) this.glideX.track(from.x - to.x, time);
      if (this.movable('y')) this.glideY.track(to.y - from.y, time);
    }
    if (id !== this.dragger) {
      const distance = Math.hypot(location.x - startLocation.x, location.y - startLocation.y);
      const began = this.node.toLocal(startLocation);
      const axis = Math.abs(to.x - began.x) > Math.abs(to.y - began.y) ? 'x' : 'y';
      if (distance < TAP_DISTANCE || !this.movable(axis)) return false;
      this.beginDrag(touch);
    }
    this.moveTo(this.pull('x', from.x - to.x), this.pull('y', to.y - from.y));
    return true;
  }

  private movable(axis: 'x' | 'y'): boolean {
    return (
      (axis === 'x' ? this.horizontal : this.vertical) && (this.alwaysBounce || this.maxOffset(axis) > 0)
    );
  }

  /** The offset after a drag. Past its ends, the content follows the finger by half the distance. */
  private pull(axis: 'x' | 'y', distance: number): number {
    if (!this.movable(axis)) return this.at[axis];
    const next = this.at[axis] + distance;
    const max = this.maxOffset(axis);
    if (next >= 0 && next <= max) return next;
    return this.elastic ? this.at[axis] + distance / 2 : Mathf.clamp(next, 0, max);
  }

  /** The maximum offset along an axis. */
  private maxOffset(axis: 'x' | 'y'): number {
    const { inner, node } = this;
    if (!inner) return 0;
    const extra =
      axis === 'x'
        ? inner.width * Math.abs(inner.scaleX) - node.width
        : inner.height * Math.abs(inner.scaleY) - node.height;
    return Math.max(0, extra);
  }

  private moveTo(x: number, y: number): void {
    if (x === this.at.x && y === this.at.y) return;
    this.at.x = x;
    this.at.y = y;
    this.place();
    this.node.emit(ScrollEvent.Scroll, this);
  }

  /** Positions the content for the current offset, whatever anchors the two nodes have. */
  private place(): void {
    const { inner, node } = this;
    if (!inner || !node) return;
    if (!this.isDragging && !this.moving) {
      this.at.x = Math.min(this.at.x, this.maxOffset('x'));
      this.at.y = Math.min(this.at.y, this.maxOffset('y'));
    }
    const left = -node.width * node.anchorX;
    const top = node.height * (1 - node.anchorY);
    inner.setPosition(
      left + inner.width * Math.abs(inner.scaleX) * inner.anchorX - this.at.x,
      top - inner.height * Math.abs(inner.scaleY) * (1 - inner.anchorY) + this.at.y,
    );
  }
}
