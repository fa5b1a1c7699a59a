import type { Component } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

/** One red dot on the screen. The manager places it and switches it on and off; the game provides a pooled object. */
export interface NoticeDot {
  readonly root: Node;
  active: boolean;
  valueStr: string;
  initFromType(hasNumber: boolean): void;
  initFromCustom(sprite: Component, label?: Component): void;
  setParent(node: Node | undefined): void;
  recover(): void;
}

/** Data that the checks of red dots depend on. */
export enum NoticeOrder {
  BagData = 1,
  HeroHistoryData = 2,
}

export interface NoticePlace {
  /** Offset from the node's anchor. By default the dot is at the upper right corner. */
  x?: number;
  y?: number;
  scale?: number;
  /** False hides the number that the check returns. */
  showNum?: boolean;
  /** Whether each child counts at most 1. */
  onlyCountOne?: boolean;
}

type Check = (value?: unknown) => boolean | number | undefined | null;

interface Placed {
  /** Parent of the dot, or the screen's own sprite if `isCustom`. */
  node: Node;
  isCustom: boolean;
  dot: NoticeDot;
  place: NoticePlace;
}

interface Notice {
  check: Check | undefined;
  owner: unknown;
  feature: number | undefined;
  /** Last value passed to `updateNotice`, an argument of the check. */
  value: unknown;
  stale: boolean;
  /** Last result of the check as a number. */
  ownCount: number;
  /** Whether its feature is locked. The dot is off then, even if children are on. */
  locked: boolean;
  readonly children: Set<number>;
  placed: Placed[];
}

/** Keeps the state of each type of red dot. A dot is on while its own check or any of its children is. */
export class NoticeMgr extends Listener {
  static get Ins(): NoticeMgr {
    return single(NoticeMgr);
  }

  /** Injected: creates a dot. */
  makeDot: (() => NoticeDot) | undefined;
  /** Injected: tells whether a feature is unlocked. */
  isFeatureOpen: (feature: number) => boolean = () => true;

  private notices = new Map<number, Notice>();
  /** Dots that callers switch themselves, by parent node. */
  private readonly plainDots = new Map<Node, NoticeDot>();

  /**
   * Sets the check of a dot, replacing an earlier one. With `feature`, the dot is off while that is locked. When the
   * player leaves the game, all checks are removed.
   */
  registerCB(type: number, check: Check, owner: unknown, feature?: number): void {
    const notice = this.noticeOf(type);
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

  /** Links children to a parent, in addition to earlier ones. */
  setChildType(parent: number, children: number | Iterable<number>): void {
    for (const child of typeof children === 'number' ? [children] : children) {
      if (child === parent || this.hasDescendant(child, parent)) {
        this.logError(`Red dot ${parent} cannot be the parent of ${child}, because it is below it`);
        continue;
      }
      this.noticeOf(parent).children.add(child);
    }
    this.requestRefresh();
  }

  /** Repeats the check of a dot before the next frame, only once for several calls. */
  updateNotice(type: number, value?: unknown): void {
    const notice = this.noticeOf(type);
    notice.value = value;
    notice.stale = true;
    this.requestRefresh();
  }

  /** Shows a dot on the node while the type is on. */
  addNoticeListener(type: number, node: Node, place: NoticePlace = {}): void {
    this.removeNoticeListener(type, node);
    const dot = this.makeDot?.();
    if (!dot) return;
    dot.initFromType(place.showNum !== false);
    dot.setParent(node);
    putDot(dot, node, place.x, place.y, place.scale);
    this.noticeOf(type).placed.push({ node, isCustom: false, dot, place });
    this.requestRefresh();
  }

  /** Removes the dot from a node, or without `node` the one that was added last. */
  removeNoticeListener(type: number, node?: Node): void {
    const notice = this.notices.get(type);
    if (!notice) return;
    const index = node ? notice.placed.findLastIndex((p) => isOn(p, node)) : notice.placed.length - 1;
    if (index < 0) return;
    const [{ dot }] = notice.placed.splice(index, 1);
    giveBack(dot);
  }

  /** Uses a sprite of the screen, and optionally a label, as the dot. */
  addNoticeListenerFromCustom(type: number, sprite: Component, label?: Component): void {
    const { node } = sprite;
    this.removeNoticeListener(type, node);
    const dot = this.makeDot?.();
    if (!dot) return;
    dot.initFromCustom(sprite, label);
    this.noticeOf(type).placed.push({ node, isCustom: true, dot, place: {} });
    this.requestRefresh();
  }

  /** Whether the node has a dot of the type, including sprites of its own. */
  hasNotice(type: number, node: Node): boolean {
    return this.notices.get(type)?.placed.some((p) => isOn(p, node)) ?? false;
  }

  isNoticeShow(type: number): boolean {
    return this.count(type) > 0;
  }

  /** Shows a plain dot, which the caller must remove. */
  addNoticeImg(node: Node, position?: { x: number; y: number }, scale?: number): void {
    let dot = this.plainDots.get(node);
    if (!dot) {
      dot = this.makeDot?.();
      if (!dot) return;
      dot.initFromType(false);
      dot.setParent(node);
      this.plainDots.set(node, dot);
    }
    putDot(dot, node, position?.x, position?.y, scale);
    dot.active = true;
  }

  removeNoticeImg(node: Node): void {
    const dot = this.plainDots.get(node);
    this.plainDots.delete(node);
    if (dot) giveBack(dot);
  }

  /** Shows or removes a plain dot. */
  setNoticeImg(node: Node, on: boolean, position?: { x: number; y: number }, scale?: number): void {
    if (on) this.addNoticeImg(node, position, scale);
    else this.removeNoticeImg(node);
  }

  /** Repeats all checks, because data that they depend on have arrived. */
  orderDone(_order: NoticeOrder): void {
    this.updateAll();
  }

  /** Repeats the checks that depend on a feature, because one was unlocked or locked. */
  updateFeatures(): void {
    for (const notice of this.notices.values()) if (notice.feature !== undefined) notice.stale = true;
    this.requestRefresh();
  }

  updateAll(): void {
    for (const notice of this.notices.values()) notice.stale = true;
    this.requestRefresh();
  }

  /** Removes all checks, links and dots. */
  clearAllNoticeData(): void {
    for (const notice of this.notices.values()) for (const { dot } of notice.placed) giveBack(dot);
    for (const dot of this.plainDots.values()) giveBack(dot);
    this.notices.clear();
    this.plainDots.clear();
  }

  /** Updates all dots on the screens. */
  refresh(): void {
    for (const node of this.plainDots.keys()) if (!node.isValid) this.plainDots.delete(node);
    for (const [type, notice] of this.notices) {
      if (!notice.placed.length) continue;
      // Some screens are destroyed without removing their dots.
      notice.placed = notice.placed.filter(({ node }) => node.isValid);
      for (const { dot, place } of notice.placed) {
        const count = this.count(type, place.onlyCountOne);
        dot.active = count > 0;
        dot.valueStr = place.showNum !== false && count > 1 ? String(count) : '';
      }
    }
  }

  private requestRefresh(): void {
    frame.contents.add(this);
  }

  private noticeOf(type: number): Notice {
    let notice = this.notices.get(type);
    if (!notice) {
      notice = {
        check: undefined,
        owner: undefined,
        feature: undefined,
        value: undefined,
        stale: false,
        ownCount: 0,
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
    if (!notice.stale) return notice.ownCount;
    notice.stale = false;
    notice.ownCount = 0;
    notice.locked = notice.feature !== undefined && !this.isFeatureOpen(notice.feature);
    if (!notice.check || notice.locked) return 0;
    try {
      const answer = notice.check.call(notice.owner, notice.value);
      notice.ownCount = answer === true ? 1 : Math.max(0, Number(answer) || 0);
    } catch (error) {
      this.logError('The check of a red dot failed', error);
    }
    return notice.ownCount;
  }

  private hasDescendant(type: number, wanted: number): boolean {
    const children = this.notices.get(type)?.children;
    return (
      children !== undefined &&
      [...children].some((child) => child === wanted || this.hasDescendant(child, wanted))
    );
  }
}

function isOn(placed: Placed, node: Node): boolean {
  return placed.node === node || (placed.isCustom && node.isAncestorOf(placed.node));
}

/** Returns a dot to its pool, unless it was destroyed with its screen. */
function giveBack(dot: NoticeDot): void {
  if (dot.root.isValid) dot.recover();
}

function putDot(dot: NoticeDot, node: Node, x?: number, y?: number, scale = 1): void {
  dot.root.setPosition(x ?? node.width * (1 - node.anchorX) - 8, y ?? node.height * (1 - node.anchorY) - 8);
  dot.root.setScale(scale);
}
