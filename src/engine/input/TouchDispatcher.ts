import type { Point } from '../math/geometry';
import type { Component } from '../scene/Component';
import type { Node } from '../scene/Node';
import { BlockInputEvents } from './BlockInputEvents';
import type { DragTaker } from './DragTaker';
import { EventTouch, TouchType } from './EventTouch';

/** An enabled component that may take drags over. */
type Taker = Component & DragTaker;

let dispatched: EventTouch | undefined;

/** The touch that is being dispatched now. Tells code whether a finger has caused its call. */
export const currentTouch = (): EventTouch | undefined => dispatched;

/** Calls a function as if the touch was being dispatched now: for what a finger has caused, but had to wait. */
export function callWithin(touch: EventTouch | undefined, call: () => void): void {
  const outer = dispatched;
  dispatched = touch;
  try {
    call();
  } finally {
    dispatched = outer;
  }
}

interface Finger {
  owner: Node | undefined;
  /** The owner's place at the start. */
  place: Point | undefined;
  /** Distance by which the owner has moved away since the player aimed at it. */
  shift: Point;
  takers: Taker[];
  start: Point;
  last: Point;
  taken: boolean;
  isLifted: boolean;
  /** Times of its first and its latest event, in seconds. */
  startTime: number;
  time: number;
  /** Whether it belongs to the hand that holds the phone: it has rested there while another finger did something. */
  isHolding: boolean;
}

/** Maximum distance by which a finger or a node moves if it counts as resting. */
const TREMBLE = 8;
/** Minimum seconds for which a finger that holds the phone has rested when another one comes. */
const HOLDING_TIME = 0.5;

/**
 * Gives every finger to the topmost node below it that takes touches, and keeps it there until it is
 * lifted. The owner's ancestors hear the touch too, unless an input blocker stands between.
 */
export class TouchDispatcher {
  private readonly fingers = new Map<number, Finger>();
  private readonly watchers = new Set<(touch: { type: TouchType; location: Point }) => void>();

  constructor(private readonly root: () => Node | undefined) {}

  /** Calls a watcher at every touch event on the screen, and when the mouse wheel turns. Returns a function that ends it. */
  watchAll(watcher: (touch: { type: TouchType; location: Point }) => void): () => void {
    this.watchers.add(watcher);
    return () => this.watchers.delete(watcher);
  }

  /** The node that would get a touch there. */
  ownerAt(at: Point): Node | undefined {
    const root = this.root();
    return root && topmost(root, at, false)?.node;
  }

  begin(id: number, at: Point, time = now()): void {
    if (this.fingers.has(id)) this.cancel(id, at, time);
    const root = this.root();
    const { node: owner, at: aim = at } = (root && topmost(root, at)) ?? {};
    const finger: Finger = {
      owner,
      place: owner?.toWorld(),
      shift: { x: aim.x - at.x, y: aim.y - at.y },
      takers: [],
      start: at,
      last: at,
      taken: false,
      isLifted: false,
      startTime: time,
      time,
      isHolding: false,
    };
    this.fingers.set(id, finger);
    this.tellWatchers(TouchType.TOUCH_START, at);
    for (let node = owner; node; node = node.parent) {
      finger.takers.push(...node.components.filter(isTaker));
    }
    this.send(finger, id, TouchType.TOUCH_START, at);
  }

  move(id: number, at: Point, time = now()): void {
    const finger = this.fingers.get(id);
    if (!finger || (at.x === finger.last.x && at.y === finger.last.y)) return;
    finger.time = time;
    this.tellWatchers(TouchType.TOUCH_MOVE, at);
    this.send(finger, id, TouchType.TOUCH_MOVE, at);
    finger.last = at;
  }

  end(id: number, at: Point, time = now()): void {
    const finger = this.fingers.get(id);
    if (!finger) return;
    finger.isLifted = true;
    if (finger.isHolding && !finger.taken) {
      this.cancel(id, at, time);
      return;
    }
    this.fingers.delete(id);
    for (const other of this.fingers.values()) {
      other.isHolding ||= finger.startTime - other.startTime > HOLDING_TIME;
    }
    finger.time = time;
    this.tellWatchers(TouchType.TOUCH_END, at);
    this.followOwner(finger, at);
    // If the finger has slid off its owner, or this has moved away, the touch is cancelled: that is no tap. If both rest, it is
    // one even near the edge of a button, which shrinks while it is pressed.
    const { owner, taken } = finger;
    const over = taken || (owner?.activeInHierarchy && (owner.holds(aimOf(finger, at)) || rests(finger, at)));
    this.send(finger, id, over ? TouchType.TOUCH_END : TouchType.TOUCH_CANCEL, at);
  }

  /** Ends a touch so that it doesn't count as a tap. */
  cancel(id: number, at?: Point, time = now()): void {
    const finger = this.fingers.get(id);
    if (!finger) return;
    this.fingers.delete(id);
    finger.time = time;
    this.tellWatchers(TouchType.TOUCH_CANCEL, at ?? finger.last);
    this.send(finger, id, TouchType.TOUCH_CANCEL, at ?? finger.last, true);
  }

  /** Scrolls the innermost view under the mouse that can move. */
  wheel(at: Point, dx: number, dy: number): void {
    this.tellWatchers(TouchType.TOUCH_MOVE, at);
    for (let node = this.ownerAt(at); node; node = node.parent) {
      if (node.components.find(isTaker)?.wheel?.(dx, dy)) return;
    }
  }

  /** Cancels all touches, as when the app is hidden. */
  cancelAll(): void {
    for (const id of [...this.fingers.keys()]) this.cancel(id);
  }

  /** Corrects the aim of a finger that is lifted if an `aimRule` knows that its owner has moved since the touch began. */
  private followOwner(finger: Finger, at: Point): void {
    const { owner, taken } = finger;
    const root = this.root();
    if (!root || taken || !owner?.activeInHierarchy || owner.holds(aimOf(finger, at))) return;
    const found = topmost(root, at, false);
    if (found?.node === owner) finger.shift = { x: found.at.x - at.x, y: found.at.y - at.y };
  }

  private tellWatchers(type: TouchType, location: Point): void {
    for (const watcher of this.watchers) watcher({ type, location });
  }

  private send(finger: Finger, id: number, type: TouchType, at: Point, simulated = false): void {
    const { owner } = finger;
    if (!owner) return;
    const touch = touchOf(finger, id, type, at);
    touch.simulated = simulated;
    for (const taker of finger.takers) {
      if (!taker.watch(touch) || finger.taken) continue;
      this.handOver(finger, taker, id, type, at);
      return;
    }
    if (owner.isValid) bubble(touch, owner);
  }

  /** Makes a scroll view's node the owner of a touch. The former owner and all other takers get a cancel. */
  private handOver(finger: Finger, taker: Taker, id: number, type: TouchType, at: Point): void {
    const takerNode = taker.node;
    const cancel = touchOf(finger, id, TouchType.TOUCH_CANCEL, at);
    cancel.simulated = true;
    for (const other of finger.takers) if (other !== taker) other.watch(cancel);
    // The former owner hasn't seen a touch that is taken over at its start, so it needs no cancel.
    if (finger.owner && type !== TouchType.TOUCH_START) bubble(cancel, finger.owner, takerNode);
    finger.taken = true;
    finger.takers = [taker];
    finger.owner = takerNode;
    // A touch that is taken over at its end moves nothing.
    if (type === TouchType.TOUCH_END) return;
    // What other fingers rest on moves away below them, so their end must not count as a tap.
    for (const otherId of [...this.fingers.keys()]) {
      if (otherId !== id && taker.follows(otherId)) this.cancel(otherId);
    }
    if (type === TouchType.TOUCH_START) bubble(touchOf(finger, id, type, at), takerNode);
  }
}

function now(): number {
  return performance.now() / 1000;
}

const isNear = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y) < TREMBLE;

/** Whether a finger that is lifted now, and the node below it, have stayed in place. */
const rests = ({ owner, place, start }: Finger, at: Point): boolean =>
  owner !== undefined && place !== undefined && isNear(at, start) && isNear(owner.toWorld(), place);

const aimOf = ({ shift }: Finger, at: Point): Point => ({ x: at.x + shift.x, y: at.y + shift.y });

function touchOf(finger: Finger, id: number, type: TouchType, at: Point): EventTouch {
  const { owner, last, start, time, isLifted } = finger;
  const touch = new EventTouch(type, id, owner as Node, at, last, start, time, aimOf(finger, at));
  touch.isLifted = isLifted;
  return touch;
}

/** Emits a touch on a node and its ancestors, up to a blocker, or up to but not including `until`. */
function bubble(touch: EventTouch, from: Node, until?: Node): void {
  callWithin(touch, () => {
    for (let node: Node | undefined = from; node && node !== until; ) {
      const parent: Node | undefined = node.parent;
      touch.currentTarget = node;
      node.emit(touch.type, touch);
      if (blocks(node)) return;
      node = parent;
    }
  });
}

function isTaker(component: Component): component is Taker {
  return (component as Partial<DragTaker>).isDragTaker === true && component.enabledInHierarchy;
}

function blocks(node: Node): boolean {
  return node.components.some((c) => c instanceof BlockInputEvents && c.enabledInHierarchy);
}

function listens(node: Node): boolean {
  return (
    node.hasListener(TouchType.TOUCH_START) ||
    node.hasListener(TouchType.TOUCH_END) ||
    node.hasListener(TouchType.TOUCH_MOVE) ||
    node.hasListener(TouchType.TOUCH_CANCEL) ||
    node.components.some(isTaker)
  );
}

/**
 * The node that owns a touch at this place: the topmost one that takes touches there. With it comes the place as corrected
 * by the `aimRule` of its ancestors. A node's `touchRule` is called after its children were searched, and only when a touch
 * begins, as it may have side effects.
 */
function topmost(node: Node, at: Point, begins = true): { node: Node; at: Point } | undefined {
  if (!node.active || !node.drawn || node.opacity === 0 || node.touchless) return undefined;
  if (node.clips && !node.holds(at)) return undefined;
  const { children } = node;
  const inOrder = children.some((child) => child.zIndex)
    ? [...children].sort((a, b) => a.zIndex - b.zIndex)
    : children;
  const aim = node.aimRule ? node.aimRule(at) : at;
  for (let i = inOrder.length - 1; aim && i >= 0; i--) {
    const found = topmost(inOrder[i], aim, begins);
    if (found) return found;
  }
  const { touchRule } = node;
  if (!(touchRule || listens(node) || blocks(node)) || !node.holds(at)) return undefined;
  return !touchRule || !begins || touchRule(at) ? { node, at } : undefined;
}
