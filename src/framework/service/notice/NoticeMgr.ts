import type { Component } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** Draws one dot. The game's own pooled object does it; the manager places it and switches it on and off. */
export interface NoticeDot {
  readonly root: Node;
  active: boolean;
  valueStr: string;
  initFromType(hasNumber: boolean): void;
  initFromCustom(sprite: Component, label?: Component): void;
  setParent(node: Node | undefined): void;
  recover(): void;
}

/** Data that tests wait for. */
export enum NoticeOrder {
  BagData = 1,
  HeroHistoryData = 2,
}

export interface NoticePlace {
  /** From the node's anchor; without both the dot sits at the upper right corner. */
  x?: number;
  y?: number;
  scale?: number;
  /** False shows no number, whatever the test answers. */
  showNum?: boolean;
  /** Each lit child counts 1. */
  onlyCountOne?: boolean;
}

type Check = (value?: unknown) => boolean | number | undefined | null;

interface Placed {
  /** Carries the dot, or is the screen's own sprite. */
  node: Node;
  isCustom: boolean;
  dot: NoticeDot;
  place: NoticePlace;
}

interface Notice {
  check: Check | undefined;
  owner: unknown;
  feature: number | undefined;
  /** What `updateNotice` handed over last. */
  value: unknown;
  stale: boolean;
  own: number;
  /** Its feature is locked: then it is off, whatever its children say. */
  locked: boolean;
  readonly children: Set<number>;
  placed: Placed[];
}

/** One state for each kind of red dot. A parent is on while its own test or any child is on. */
export class NoticeMgr extends Listener {
  static get Ins(): NoticeMgr {
    return single(NoticeMgr);
  }

  /** Handed in: makes a dot, and tells whether a feature is open. */
  makeDot: (() => NoticeDot) | undefined;
  isFeatureOpen: (feature: number) => boolean = () => true;

  private notices = new Map<number, Notice>();
  private readonly plain = new Map<Node, NoticeDot>();

  /** Sets the test of a dot; a second call replaces the first. With a feature it stays off while that is locked. */
  registerCB(type: number, check: Check, owner: unknown, feature?: number): void {
    const notice = this.at(type);
    Object.assign(notice, { check, owner, feature });
    this.updateNotice(type);
  }

  removeCB(type: number): void {
    const notice = this.notices.get(type);
    if (!notice) return;
    notice.check = undefined;
    notice.feature = undefined;
    this.updateNotice(type);
  }

  /** Calls add up, and the same link counts once. */
  setChildType(parent: number, children: number | Iterable<number>): void {
    for (const child of typeof children === 'number' ? [children] : children) {
      if (child === parent || this.reaches(child, parent)) {
        this.logError(`Red dot ${parent} cannot be the parent of ${child}: it stands below it`);
        continue;
      }
      this.at(parent).children.add(child);
    }
    this.askRefresh();
  }

  /** Tests again before the next picture, once however often it is asked. */
  updateNotice(type: number, value?: unknown): void {
    const notice = this.at(type);
    notice.value = value;
    notice.stale = true;
    this.askRefresh();
  }

  /** Shows a dot on the node while the type is on. */
  addNoticeListener(type: number, node: Node, place: NoticePlace = {}): void {
    this.removeNoticeListener(type, node);
    const dot = this.makeDot?.();
    if (!dot) return;
    dot.initFromType(place.showNum !== false);
    dot.setParent(node);
    putDot(dot, node, place.x, place.y, place.scale);
    this.at(type).placed.push({ node, isCustom: false, dot, place });
    this.askRefresh();
  }

  /** Without the node the dot that was added last goes. */
  removeNoticeListener(type: number, node?: Node): void {
    const notice = this.notices.get(type);
    if (!notice) return;
    const index = node ? notice.placed.findLastIndex((p) => isOn(p, node)) : notice.placed.length - 1;
    if (index < 0) return;
    const [{ dot }] = notice.placed.splice(index, 1);
    giveBack(dot);
  }

  /** Shows and hides a sprite, and perhaps a label, that the screen already has. */
  addNoticeListenerFromCustom(type: number, sprite: Component, label?: Component): void {
    const { node } = sprite;
    this.removeNoticeListener(type, node);
    const dot = this.makeDot?.();
    if (!dot) return;
    dot.initFromCustom(sprite, label);
    this.at(type).placed.push({ node, isCustom: true, dot, place: {} });
    this.askRefresh();
  }

  /** Whether the node has a dot of the type, be it a sprite of its own. */
  hasNotice(type: number, node: Node): boolean {
    return this.notices.get(type)?.placed.some((p) => isOn(p, node)) ?? false;
  }

  isNoticeShow(type: number): boolean {
    return this.count(type) > 0;
  }

  /** A plain dot that the caller controls. */
  addNoticeImg(node: Node, position?: { x: number; y: number }, scale?: number): void {
    let dot = this.plain.get(node);
    if (!dot) {
      dot = this.makeDot?.();
      if (!dot) return;
      dot.initFromType(false);
      dot.setParent(node);
      this.plain.set(node, dot);
    }
    putDot(dot, node, position?.x, position?.y, scale);
    dot.active = true;
  }

  removeNoticeImg(node: Node): void {
    const dot = this.plain.get(node);
    this.plain.delete(node);
    if (dot) giveBack(dot);
  }

  /** Shows or removes a plain dot. */
  setNoticeImg(node: Node, on: boolean, position?: { x: number; y: number }, scale?: number): void {
    if (on) this.addNoticeImg(node, position, scale);
    else this.removeNoticeImg(node);
  }

  /** Data that tests need have arrived: all of them run again. */
  orderDone(_order: NoticeOrder): void {
    this.updateAll();
  }

  /** A feature has opened or closed: the tests bound to one run again. */
  updateFeatures(): void {
    for (const notice of this.notices.values()) if (notice.feature !== undefined) notice.stale = true;
    this.askRefresh();
  }

  updateAll(): void {
    for (const notice of this.notices.values()) notice.stale = true;
    this.askRefresh();
  }

  /** Forgets tests, links and listeners. */
  clearAllNoticeData(): void {
    for (const notice of this.notices.values()) for (const { dot } of notice.placed) giveBack(dot);
    for (const dot of this.plain.values()) giveBack(dot);
    this.notices.clear();
    this.plain.clear();
  }

  /** Brings every dot on the screens up to date. */
  refresh(): void {
    for (const node of this.plain.keys()) if (!node.isValid) this.plain.delete(node);
    for (const [type, notice] of this.notices) {
      if (!notice.placed.length) continue;
      // Not every screen takes its dots away before it goes.
      notice.placed = notice.placed.filter(({ node }) => node.isValid);
      for (const { dot, place } of notice.placed) {
        const count = this.count(type, place.onlyCountOne);
        dot.active = count > 0;
        dot.valueStr = place.showNum !== false && count > 1 ? String(count) : '';
      }
    }
  }

  private askRefresh(): void {
    frame.contents.add(this);
  }

  private at(type: number): Notice {
    let notice = this.notices.get(type);
    if (!notice) {
      notice = {
        check: undefined,
        owner: undefined,
        feature: undefined,
        value: undefined,
        stale: false,
        own: 0,
        locked: false,
        children: new Set(),
        placed: [],
      };
      this.notices.set(type, notice);
    }
    return notice;
  }

  private count(type: number, eachOnce = false): number {
    const notice = this.notices.get(type);
    if (!notice) return 0;
    let sum = this.test(notice);
    if (notice.locked) return 0;
    for (const child of notice.children) {
      const count = this.count(child, eachOnce);
      sum += eachOnce ? Math.min(1, count) : count;
    }
    return sum;
  }

  private test(notice: Notice): number {
    if (!notice.stale) return notice.own;
    notice.stale = false;
    notice.own = 0;
    notice.locked = notice.feature !== undefined && !this.isFeatureOpen(notice.feature);
    if (!notice.check || notice.locked) return 0;
    try {
      const answer = notice.check.call(notice.owner, notice.value);
      notice.own = answer === true ? 1 : Math.max(0, Number(answer) || 0);
    } catch (error) {
      this.logError('The test of a red dot failed', error);
    }
    return notice.own;
  }

  private reaches(from: number, to: number): boolean {
    const children = this.notices.get(from)?.children;
    return children !== undefined && [...children].some((child) => child === to || this.reaches(child, to));
  }
}

function isOn(placed: Placed, node: Node): boolean {
  return placed.node === node || (placed.isCustom && node.isAncestorOf(placed.node));
}

/** A dot that was destroyed with its screen is of no further use. */
function giveBack(dot: NoticeDot): void {
  if (dot.root.isValid) dot.recover();
}

function putDot(dot: NoticeDot, node: Node, x?: number, y?: number, scale = 1): void {
  dot.root.setPosition(x ?? node.width * (1 - node.anchorX) - 8, y ?? node.height * (1 - node.anchorY) - 8);
  dot.root.setScale(scale);
}
