import type { Container, DestroyOptions, ObservablePoint } from 'pixi.js';
import { Color } from '#runtime/Color';
import { Mathf } from '#runtime/Mathf';
import type { Point } from '../math/geometry';
import type { Component, ComponentClass, ComponentKey } from './Component';
import { frame, type Refreshing } from './frame';
import { BubblingEvent, NodeEvent, type NodeEventMap, NodeEvents, type NodeHandler } from './NodeEvents';
import { NodeView } from './NodeView';
import type { Picture } from './Picture';
import { isInside, RADIANS, toLocal, toWorld } from './space';

let nextId = 1;
/** Reused by every sort of children: figures that walk about cause one in each frame. */
const ranked: Node[] = [];

/**
 * An object in the scene, with a position, a size, children and components. x grows to the right and y upwards. The
 * position is that of the anchor point, measured from the anchor point of the parent.
 */
export class Node {
  /** Never set; gives listeners of the node's events their types. */
  declare readonly eventTypes: NodeEventMap;
  readonly children: Node[] = [];
  private readonly display = new NodeView(this.children, () => this.requestDraw());
  // Members that a move needs come first, side by side in memory: hundreds of nodes move in each frame.
  /** Position of the container, y downwards. */
  private place: ObservablePoint = this.display.container.position;
  private live = false;
  /** Whether `drawn` is off for this node or one of its ancestors. */
  private covered = false;
  readonly uuid = `n${nextId++}`;
  readonly components: Component[] = [];
  /**
   * Decides at the start of each touch on the node whether the node takes it. A refused touch goes to what lies below.
   * Touches on its children don't call it.
   */
  touchRule: ((world: Point) => boolean) | undefined;
  /**
   * Corrects the place at which a touch reaches the children, as they may have moved while the finger came down. Undefined
   * reaches none of them.
   */
  aimRule: ((world: Point) => Point | undefined) | undefined;
  /** Takes no touches, and neither do its children. */
  touchless = false;
  /** Whether an ancestor's component made it, such as a list. A copy of the list shows it until it has made its own. */
  isMade = false;
  /** Set by a mask: places outside the node's area reach none of its children. */
  clips = false;
  /** The components that keep this node aligned and its children in order, when it has them. */
  widget: Refreshing | undefined;
  layout: Refreshing | undefined;

  private parentNode: Node | undefined;
  private sx = 1;
  private sy = 1;
  private turn = 0;
  private w = 0;
  private h = 0;
  private ax = 0.5;
  private ay = 0.5;
  private alpha = 255;
  private _presence = 1;
  private tint = Color.WHITE;
  private shown = true;
  private visible = true;
  private valid = true;
  private order = 0;
  private sorted = false;
  private emitter: NodeEvents | undefined;

  constructor(public name = '') {}

  /** The drawing library's container for this node. It may be another one after a picture is added or removed. */
  get view(): Container {
    return this.display.container;
  }

  /** Requests a redraw of the scene after a visible change of this node. Nodes that don't show request none. */
  requestDraw(): void {
    if (!frame.dirty && this.live && !this.covered) frame.dirty = true;
  }

  // --- place and size ---

  get x(): number {
    return this.place.x;
  }
  set x(value: number) {
    if (value === this.place.x) return;
    this.place.x = value;
    this.requestDraw();
  }

  get y(): number {
    // No minus sign: it would make a 0 negative.
    return 0 - this.place.y;
  }
  set y(value: number) {
    if (value === -this.place.y) return;
    this.place.y = -value;
    this.requestDraw();
  }

  /** Reading gives a copy; setting copies the numbers. */
  get position(): Point {
    return { x: this.x, y: this.y };
  }
  set position(value: Readonly<Point>) {
    this.setPosition(value.x, value.y);
  }

  setPosition(x: number, y: number): void {
    const { place } = this;
    if (x === place.x && y === -place.y) return;
    place.set(x, -y);
    this.requestDraw();
  }

  get scaleX(): number {
    return this.sx;
  }
  set scaleX(value: number) {
    this.setScale(value, this.sy);
  }

  get scaleY(): number {
    return this.sy;
  }
  set scaleY(value: number) {
    this.setScale(this.sx, value);
  }

  /** Both scales at once; reads the horizontal one. */
  get scale(): number {
    return this.sx;
  }
  set scale(value: number) {
    this.setScale(value, value);
  }

  setScale(x: number, y = x): void {
    if (x === this.sx && y === this.sy) return;
    this.sx = x;
    this.sy = y;
    this.display.setScale(x, y);
  }

  /** Degrees, counter-clockwise; may pass 360. */
  get angle(): number {
    return this.turn;
  }
  set angle(value: number) {
    if (value === this.turn) return;
    this.turn = value;
    this.view.rotation = -value * RADIANS;
    this.requestDraw();
  }

  /** The angle in degrees, clockwise. */
  get rotation(): number {
    return -this.turn;
  }
  set rotation(value: number) {
    this.angle = -value;
  }

  get width(): number {
    return this.w;
  }
  set width(value: number) {
    this.setSize(value, this.h);
  }

  get height(): number {
    return this.h;
  }
  set height(value: number) {
    this.setSize(this.w, value);
  }

  setSize(width: number, height: number): void {
    if (width === this.w && height === this.h) return;
    this.w = width;
    this.h = height;
    this.display.picture?.fit?.();
    this.requestDraw();
    this.askLayouts();
    this.emitter?.dispatchFrom(this, NodeEvent.SizeChanged, [this]);
  }

  get anchorX(): number {
    return this.ax;
  }
  set anchorX(value: number) {
    this.setAnchor(value, this.ay);
  }

  get anchorY(): number {
    return this.ay;
  }
  set anchorY(value: number) {
    this.setAnchor(this.ax, value);
  }

  /** 0 to 1 from the lower left corner. A change leaves the coordinates of the children as they are. */
  setAnchor(x: number, y: number): void {
    if (x === this.ax && y === this.ay) return;
    this.ax = x;
    this.ay = y;
    this.display.picture?.fit?.();
    this.requestDraw();
    this.askLayouts();
  }

  // --- looks ---

  /** 0 to 255, passed down to the children. */
  get opacity(): number {
    return this.alpha;
  }
  set opacity(value: number) {
    const opacity = Mathf.clamp(value, 0, 255);
    if (opacity === this.alpha) return;
    this.alpha = opacity;
    this.fade();
  }

  /** Second factor for the opacity, 0 to 1. Fades the node while something else is in focus, but not its touches. */
  get presence(): number {
    return this._presence;
  }
  set presence(value: number) {
    if (value === this._presence) return;
    this._presence = value;
    this.fade();
  }

  private fade(): void {
    this.view.alpha = (this.alpha / 255) * this._presence;
    this.requestDraw();
  }

  /** Tint of this node's picture; white is untinted. Children keep their own. */
  get color(): Color {
    return this.tint;
  }
  set color(value: Color | number | string) {
    this.tint = Color.from(value);
    const { picture } = this.display;
    if (picture) picture.view.tint = this.tint.rgb;
    this.requestDraw();
  }

  /** Drawing order among siblings, apart from the child order. Equal values keep the child order. */
  get zIndex(): number {
    return this.order;
  }
  set zIndex(value: number) {
    if (value === this.order) return;
    this.order = value;
    if (!this.parentNode) return;
    this.parentNode.sorted = true;
    frame.orders.add(this.parentNode);
    this.requestDraw();
  }

  /** Shows the picture that a component draws here; undefined removes it. */
  setPicture(picture: Picture | undefined): void {
    this.display.show(picture, this.tint.rgb);
    this.place = this.view.position;
  }

  getPicture(): Picture | undefined {
    return this.display.picture;
  }

  /** Destroys the picture of a component. One that has replaced it stays. */
  dropPicture(view: Container, options?: DestroyOptions): void {
    if (this.getPicture()?.view === view) this.setPicture(undefined);
    if (!view.destroyed) view.destroy(options);
  }

  /** Makes sure that the container isn't the picture itself. Masks, effects and children need that. */
  needGroup(): Container {
    const group = this.display.needGroup();
    this.place = group.position;
    return group;
  }

  /** To be called when the picture's fit factors have changed. */
  applyScale(): void {
    this.display.applyScale();
  }

  /** Called once before the scene is drawn, when a child's drawing order has changed. */
  sortViews(): void {
    if (!this.sorted || !this.valid) return;
    for (const child of this.children) ranked.push(child);
    ranked.sort(byOrder);
    for (let i = 0; i < ranked.length; i++) ranked[i].view.zIndex = i + 1;
    ranked.length = 0;
  }

  // --- parent and children ---

  get parent(): Node | undefined {
    return this.parentNode;
  }
  set parent(value: Node | undefined) {
    if (value) value.addChild(this);
    else this.removeFromParent();
  }

  get childrenCount(): number {
    return this.children.length;
  }

  get siblingIndex(): number {
    return this.parentNode ? this.parentNode.children.indexOf(this) : 0;
  }
  set siblingIndex(value: number) {
    const parent = this.parentNode;
    if (parent && value !== this.siblingIndex) parent.addChild(this, value);
  }

  /** Adds a child, last or at an index. It leaves its old parent. */
  addChild(child: Node, index = this.children.length): Node {
    if (child === this || child.isAncestorOf(this)) throw new Error(`"${child.name}" cannot hang in itself`);
    const same = child.parentNode === this;
    if (same) this.children.splice(this.children.indexOf(child), 1);
    else child.removeFromParent();
    const place = Mathf.clamp(index, 0, this.children.length);
    const group = this.needGroup();
    const offset = this.display.picture ? 1 : 0;
    this.children.splice(place, 0, child);
    child.parentNode = this;
    child.cover(this.covered);
    if (same) group.removeChild(child.view);
    group.addChildAt(child.view, Math.min(place + offset, group.children.length));
    if (child.order || this.sorted) {
      this.sorted = true;
      frame.orders.add(this);
    }
    this.requestDraw();
    if (this.layout) frame.layouts.add(this.layout);
    if (same) return child;
    if (child.widget) frame.layouts.add(child.widget);
    if (this.live && child.shown) child.wake();
    this.emitter?.dispatchFrom(this, NodeEvent.ChildAdded, [child]);
    return child;
  }

  /** Removes the node without destroying it; it can be added again. */
  removeFromParent(): void {
    const parent = this.parentNode;
    if (!parent) return;
    parent.children.splice(parent.children.indexOf(this), 1);
    this.view.removeFromParent();
    this.parentNode = undefined;
    parent.requestDraw();
    if (parent.layout) frame.layouts.add(parent.layout);
    if (this.live) this.rest();
    parent.emitter?.dispatchFrom(parent, NodeEvent.ChildRemoved, [this]);
  }

  destroyAllChildren(): void {
    for (const child of [...this.children]) child.destroy();
  }

  /** The node leaves its parent at once; its components and children end with it. */
  destroy(): void {
    if (!this.valid) return;
    this.removeFromParent();
    this.end();
    this.view.destroy({ children: true });
  }

  private end(): void {
    this.valid = false;
    for (const child of [...this.children]) child.end();
    for (const component of [...this.components].reverse()) component.retire();
    this.emitter?.clearListeners();
  }

  get isValid(): boolean {
    return this.valid;
  }

  isAncestorOf(node: Node): boolean {
    for (let n = node.parentNode; n; n = n.parentNode) if (n === this) return true;
    return false;
  }

  /** The first node of that name below this one, at any depth, nearest levels first. */
  find(name: string): Node | undefined {
    let level: Node[] = this.children;
    while (level.length) {
      const next: Node[] = [];
      for (const node of level) {
        if (node.name === name) return node;
        if (node.children.length) next.push(...node.children);
      }
      level = next;
    }
    return undefined;
  }

  // --- life ---

  /** A hidden node and its children are not drawn or laid out, take no touches and get no updates. */
  get active(): boolean {
    return this.shown;
  }
  set active(value: boolean) {
    if (value === this.shown || !this.valid) return;
    this.shown = value;
    this.view.visible = value && this.visible;
    const parent = this.parentNode;
    parent?.requestDraw();
    if (parent?.layout) frame.layouts.add(parent.layout);
    if (value && parent?.live) this.wake();
    else if (!value && this.live) this.rest();
  }

  /** False hides the node and its children but keeps them active, as when something covers them. */
  get drawn(): boolean {
    return this.visible;
  }
  set drawn(value: boolean) {
    if (value === this.visible) return;
    this.visible = value;
    this.view.visible = this.shown && value;
    this.cover(this.parentNode?.covered ?? false);
    if (this.parentNode) this.parentNode.requestDraw();
    else frame.dirty = true;
  }

  private cover(above: boolean): void {
    const covered = above || !this.visible;
    if (covered === this.covered) return;
    this.covered = covered;
    for (const child of this.children) child.cover(covered);
  }

  /** Active, and so are all its ancestors up to the scene. */
  get activeInHierarchy(): boolean {
    return this.live;
  }

  /** Makes this node the root of a scene. */
  becomeRoot(): void {
    if (!this.live) this.wake();
  }

  private wake(): void {
    this.loadTree();
    this.enableTree();
  }

  // A hook may hide or destroy its node or descendants. The loops below must not wake those again.

  private loadTree(): void {
    this.live = true;
    for (const component of [...this.components]) if (this.live) component.wakeUp();
    for (const child of [...this.children]) if (this.live && child.shown && !child.live) child.loadTree();
  }

  private enableTree(): void {
    for (const component of [...this.components]) if (this.live) component.setLive(true);
    for (const child of [...this.children]) if (this.live && child.live) child.enableTree();
  }

  private rest(): void {
    this.live = false;
    for (const child of [...this.children]) if (child.live) child.rest();
    for (const component of [...this.components]) component.setLive(false);
  }

  // --- components ---

  addComponent<T extends Component>(type: ComponentClass<T>, settings?: Partial<NoInfer<T>>): T {
    const needed = type.requires?.();
    if (needed && !this.getComponent(needed)) this.addComponent(needed);
    const component = new type();
    component.node = this;
    if (settings) Object.assign(component, settings);
    this.components.push(component);
    if (this.live) {
      component.wakeUp();
      component.setLive(true);
    }
    return component;
  }

  getComponent<T extends Component>(key: ComponentKey<T>): T | undefined {
    for (const component of this.components) if (is(component, key)) return component as T;
    return undefined;
  }

  /** All matching components on this node and its descendants, this node first. */
  getComponentsInChildren<T extends Component>(key: ComponentKey<T>, found: T[] = []): T[] {
    for (const component of this.components) if (is(component, key)) found.push(component as T);
    for (const child of this.children) child.getComponentsInChildren(key, found);
    return found;
  }

  removeComponent(component: Component): void {
    const place = this.components.indexOf(component);
    if (place < 0) return;
    this.components.splice(place, 1);
    component.retire();
  }

  // --- events ---

  on(type: string, handler: NodeHandler, owner?: unknown): void {
    this.emitter ??= new NodeEvents();
    this.emitter.addListener(type, handler, owner);
  }

  off(type: string, handler: NodeHandler, owner?: unknown): void {
    this.emitter?.removeListener(type, handler, owner);
  }

  hasListener(type: string): boolean {
    return this.emitter?.hasListener(type) ?? false;
  }

  emit(type: string, ...values: unknown[]): void {
    this.emitter?.dispatchFrom(this, type, values);
  }

  /** Sends an event up from this node to the root, until a listener stops it. */
  dispatch(event: BubblingEvent): void {
    for (let node: Node | undefined = this; node && !event.stopped; node = node.parentNode) {
      node.emitter?.dispatchFrom(node, event.type, [event]);
    }
  }

  // --- space ---

  /** A point measured from this node's anchor, in the world: origin at the lower left of the screen. */
  toWorld(point?: Readonly<Point>): Point {
    return toWorld(this, point);
  }

  /** A point of the world, measured from this node's anchor. */
  toLocal(world: Readonly<Point>): Point {
    return toLocal(this, world);
  }

  /** Whether a point of the world lies on the node as it is now drawn. */
  holds(world: Readonly<Point>): boolean {
    return isInside(this, toLocal(this, world));
  }

  private askLayouts(): void {
    if (this.layout) frame.layouts.add(this.layout);
    if (this.widget) frame.layouts.add(this.widget);
    const parent = this.parentNode;
    if (parent?.layout) frame.layouts.add(parent.layout);
    for (const child of this.children) if (child.widget) frame.layouts.add(child.widget);
  }
}

/** Compares the drawing order of two nodes. Equal ones keep their order, as sorting is stable. */
function byOrder(one: Node, other: Node): number {
  return one.zIndex - other.zIndex;
}

function is(component: Component, key: ComponentKey): boolean {
  if (typeof key !== 'string') return component instanceof key;
  for (let type = component.constructor; type?.name; type = Object.getPrototypeOf(type)) {
    if (type.name === key) return true;
  }
  return false;
}

export { BubblingEvent, NodeEvent };
