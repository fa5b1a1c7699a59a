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
/** Used by each sorting of children: those who walk about ask for one in every frame. */
const ranked: Node[] = [];

/**
 * A thing in the scene: a place, a size, children and components. x grows to the right and y upwards; the
 * position is the place of the anchor point, measured from the anchor point of the parent.
 */
export class Node {
  /** Never set: gives those who hear its events their types. */
  declare readonly eventTypes: NodeEventMap;
  readonly children: Node[] = [];
  private readonly display = new NodeView(this.children, () => this.stir());
  // What a move needs comes first, and together: hundreds of things move in each frame.
  /** Where the container stands, y downwards. */
  private place: ObservablePoint = this.display.container.position;
  private live = false;
  /** It or a node above it isn't drawn. */
  private covered = false;
  readonly uuid = `n${nextId++}`;
  readonly components: Component[] = [];
  /**
   * Decides at each touch start on the node, by the place, whether it takes the touch. One that it refuses goes to
   * what lies below. Children come first and are not asked about.
   */
  touchRule: ((world: Point) => boolean) | undefined;
  /** Takes no touches, and neither do its children. */
  touchless = false;
  /** Made by a component above it, such as a list. A copy of that shows it until it has made its own. */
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
  private there = 1;
  private tint = Color.WHITE;
  private shown = true;
  private visible = true;
  private valid = true;
  private order = 0;
  private sorted = false;
  private emitter: NodeEvents | undefined;

  constructor(public name = '') {}

  /** What the drawing library shows. It changes when a picture comes or goes. */
  get view(): Container {
    return this.display.container;
  }

  /** Something here looks different now: a new picture is due, if anybody sees it. */
  stir(): void {
    if (!frame.dirty && this.live && !this.covered) frame.dirty = true;
  }

  // --- place and size ---

  get x(): number {
    return this.place.x;
  }
  set x(value: number) {
    if (value === this.place.x) return;
    this.place.x = value;
    this.stir();
  }

  get y(): number {
    // No minus sign: it would make a 0 negative.
    return 0 - this.place.y;
  }
  set y(value: number) {
    if (value === -this.place.y) return;
    this.place.y = -value;
    this.stir();
  }

  /** A copy; writing takes the numbers over. */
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
    this.stir();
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
    this.stir();
  }

  /** The same turn, clockwise. */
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
    this.stir();
    this.askLayouts();
    this.emitter?.emit(NodeEvent.SizeChanged, [this]);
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

  /** 0 to 1 from the lower left corner. A change moves no child's numbers. */
  setAnchor(x: number, y: number): void {
    if (x === this.ax && y === this.ay) return;
    this.ax = x;
    this.ay = y;
    this.display.picture?.fit?.();
    this.stir();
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

  /** 0 to 1: how much of its opacity shows while something greater has the stage. Touches don't mind it. */
  get presence(): number {
    return this.there;
  }
  set presence(value: number) {
    if (value === this.there) return;
    this.there = value;
    this.fade();
  }

  private fade(): void {
    this.view.alpha = (this.alpha / 255) * this.there;
    this.stir();
  }

  /** Tint of what stands on this node; white is untinted. Children keep their own. */
  get color(): Color {
    return this.tint;
  }
  set color(value: Color | number | string) {
    this.tint = Color.from(value);
    const { picture } = this.display;
    if (picture) picture.view.tint = this.tint.rgb;
    this.stir();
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
    this.stir();
  }

  /** The picture that a component draws here; nothing takes it away. */
  setPicture(picture: Picture | undefined): void {
    this.display.show(picture, this.tint.rgb);
    this.place = this.view.position;
  }

  getPicture(): Picture | undefined {
    return this.display.picture;
  }

  /** Ends what a component drew here. A picture that has come in its place stays. */
  dropPicture(view: Container, options?: DestroyOptions): void {
    if (this.getPicture()?.view === view) this.setPicture(undefined);
    if (!view.destroyed) view.destroy(options);
  }

  /** A container of its own, which masks and effects need. */
  needGroup(): Container {
    const group = this.display.needGroup();
    this.place = group.position;
    return group;
  }

  /** To be called when the picture's fit factors have changed. */
  applyScale(): void {
    this.display.applyScale();
  }

  /** Called once before the picture when a child's drawing order has changed. */
  sortViews(): void {
    if (!this.sorted || !this.valid) return;
    for (const child of this.children) ranked.push(child);
    ranked.sort(byOrder);
    for (let i = 0; i < ranked.length; i++) ranked[i].view.zIndex = i + 1;
    ranked.length = 0;
  }

  // --- family ---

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

  /** Hangs a child in, last or at a place; it leaves its old parent. */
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
    this.stir();
    if (this.layout) frame.layouts.add(this.layout);
    if (same) return child;
    if (child.widget) frame.layouts.add(child.widget);
    if (this.live && child.shown) child.wake();
    this.emitter?.emit(NodeEvent.ChildAdded, [child]);
    return child;
  }

  /** Takes the node out without destroying it; it can be hung in again. */
  removeFromParent(): void {
    const parent = this.parentNode;
    if (!parent) return;
    parent.children.splice(parent.children.indexOf(this), 1);
    this.view.removeFromParent();
    this.parentNode = undefined;
    parent.stir();
    if (parent.layout) frame.layouts.add(parent.layout);
    if (this.live) this.rest();
    parent.emitter?.emit(NodeEvent.ChildRemoved, [this]);
  }

  removeAllChildren(): void {
    for (const child of [...this.children]) child.removeFromParent();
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
    this.emitter?.clear();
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
    parent?.stir();
    if (parent?.layout) frame.layouts.add(parent.layout);
    if (value && parent?.live) this.wake();
    else if (!value && this.live) this.rest();
  }

  /** Off leaves the node and its children alive but undrawn, as when something covers them. */
  get drawn(): boolean {
    return this.visible;
  }
  set drawn(value: boolean) {
    if (value === this.visible) return;
    this.visible = value;
    this.view.visible = this.shown && value;
    this.cover(this.parentNode?.covered ?? false);
    if (this.parentNode) this.parentNode.stir();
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

  // A hook may hide or destroy its node, or others below it: what comes after must not wake them again.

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

  /** All of them on this node and below, this node first. */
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
    this.emitter.on(type, handler, owner);
  }

  once(type: string, handler: NodeHandler, owner?: unknown): void {
    this.emitter ??= new NodeEvents();
    this.emitter.on(type, handler, owner, true);
  }

  off(type: string, handler?: NodeHandler, owner?: unknown): void {
    this.emitter?.off(type, handler, owner);
  }

  hasListener(type: string): boolean {
    return this.emitter?.has(type) ?? false;
  }

  emit(type: string, ...values: unknown[]): void {
    this.emitter?.emit(type, values);
  }

  /** Sends an event up from this node to the root, until a listener stops it. */
  dispatch(event: BubblingEvent): void {
    for (let node: Node | undefined = this; node && !event.stopped; node = node.parentNode) {
      node.emitter?.emit(event.type, [event]);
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

/** Equal ones keep their places: sorting is stable. */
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
