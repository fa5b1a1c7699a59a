import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { DOUBLE_TAP_TIME, type EventTouch, TouchType } from '#engine/input/EventTouch';
import { currentTouch, TouchDispatcher } from '#engine/input/TouchDispatcher';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Timers } from '#runtime/Timers';
import type { BaseView } from './base/BaseView';
import { contains, maskOf } from './OpenViews';

/** Side of the square around the first tap in which both halves of a double tap lie. Taps elsewhere are meant. */
const PANEL_AREA = 160;
/** The same on other screens. It is smaller, as players may tap neighbouring cells quickly. */
const SCREEN_AREA = 80;
/** Number of blocked taps that extend the blocking: three quick taps count as one. A player who goes on means the next. */
const MAX_EXTENSIONS = 1;
/** Names of the buttons that leave a view. */
const CLOSE_BUTTON = /^(btn_?close|close_?btn|back_?btn|img_close|img_back)$/i;

/** Catches the taps at a place for a moment. */
class TapBlocker {
  private readonly node = new Node('tapBlocker');
  private readonly touches = new TouchDispatcher(() => this.root);
  /** Whether a node still gets the taps on it. */
  private exempts = (_target: Node) => false;
  private readonly timers = new Timers(this);
  /** Number of blocked taps that still extend the blocking. */
  private extensions = 0;

  constructor(
    private readonly root: Node,
    size: number,
  ) {
    this.node.active = false;
    this.node.addComponent(BlockInputEvents);
    this.node.on(TouchType.TOUCH_START, this.onBlocked, this);
    this.node.setSize(size, size);
    this.node.touchRule = (at) => {
      const target = this.targetBelow(at);
      return !target || !this.exempts(target);
    };
    root.addChild(this.node);
  }

  get isOn(): boolean {
    return this.node.active;
  }

  /**
   * Blocks the second half of a double tap and, with `extensions`, the further taps of a burst. To be called with the
   * touch that is being handled. Nodes for which `exempts` returns true still get the next taps.
   */
  block(touch: EventTouch | undefined, extensions: number, exempts = (_target: Node) => false): void {
    if (touch?.type !== TouchType.TOUCH_END) return;
    // The same tap may open one view and close another.
    this.extensions = this.isOn ? Math.max(this.extensions, extensions) : extensions;
    this.exempts = exempts;
    this.node.position = this.root.toLocal(touch.location);
    this.node.active = true;
    this.timers.after(DOUBLE_TAP_TIME, this.unblock);
  }

  private onBlocked(): void {
    if (this.extensions-- > 0) this.timers.after(DOUBLE_TAP_TIME, this.unblock);
  }

  private unblock(): void {
    this.node.active = false;
  }

  private targetBelow(at: Point): Node | undefined {
    this.node.touchless = true;
    const target = this.touches.ownerAt(at);
    this.node.touchless = false;
    return target;
  }
}

/**
 * Blocks the taps that follow quickly on one that may have changed what lies under the finger:
 * - It has opened a view. The others could press a button there, and so pay before the player has read the price.
 * - It has sent a request. After a quick reply, the others would undo the first, buy the next thing at another price, or
 *   press a button that has moved there.
 * - It has closed a view. The second half of a double tap would reach the views below. Later taps aren't blocked, nor are
 *   taps on close buttons, as players close one view after another in quick succession.
 */
export class DoubleTapGuard {
  private readonly panels: TapBlocker;
  private readonly screens: TapBlocker;

  /** Create it after all layers, so that its nodes are above them. `menu`: the layer of the menu. */
  constructor(
    root: Node,
    private readonly menu: Node | undefined,
  ) {
    this.panels = new TapBlocker(root, PANEL_AREA);
    this.screens = new TapBlocker(root, SCREEN_AREA);
    SocketMgr.Ins.onSent.add(({ module, cmd }) => {
      if (!SocketMgr.Ins.isRapid(module, cmd)) this.onChange();
    });
  }

  /** Whether the second half of a tap that has opened or closed a view is blocked. */
  get isOn(): boolean {
    return this.panels.isOn;
  }

  /** Must be called while the view closes. */
  onClose(view: BaseView<never>): void {
    const touch = currentTouch();
    if (!touch) return;
    const { target } = touch;
    if (contains(view, target))
      this.panels.block(touch, 0, isCloseButton(target) ? isCloseButton : undefined);
  }

  /** Must be called when a view has opened. `touch` is the one that has asked for it. */
  onOpen(view: BaseView<never>, touch: EventTouch | undefined): void {
    const isInMenu = (target: Node) => this.menu?.isAncestorOf(target) === true;
    // The menu stays above the main screens that it opens, so the next tap on it is meant.
    const exempts = touch && isInMenu(touch.target) ? isInMenu : undefined;
    (maskOf(view) ? this.panels : this.screens).block(touch, MAX_EXTENSIONS, exempts);
  }

  /** Must be called when a tap has shown something else under the finger. */
  onChange(): void {
    const touch = currentTouch();
    // The end of a drag is no tap. The player may go on at once with what was dropped.
    if (touch && !isDrag(touch)) this.screens.block(touch, MAX_EXTENSIONS);
  }
}

const isCloseButton = ({ name }: Node): boolean => CLOSE_BUTTON.test(name);

const isDrag = ({ location, startLocation }: EventTouch): boolean =>
  Math.hypot(location.x - startLocation.x, location.y - startLocation.y) > SCREEN_AREA / 2;
