import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { DOUBLE_TAP_TIME, type EventTouch, TouchType } from '#engine/input/EventTouch';
import { currentTouch } from '#engine/input/TouchDispatcher';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { TimeMgr } from '#runtime/TimeMgr';
import { BasePanel } from './base/BasePanel';
import { type BaseView, CLOSE_BUTTONS } from './base/BaseView';
import { nodesOf } from './OpenViews';

/** Side of the square around the first tap in which both halves of a double tap lie. Taps elsewhere are meant. */
const DOUBLE_TAP_AREA = 160;

/**
 * Blocks the second half of a double tap. When a tap closes a screen, that half would reach the views below; when a
 * button opens a panel, it could press one there, and so pay before the player has read the price. Of the buttons that
 * close a screen only the answers in a panel count: the others are pressed on purpose, also in quick succession.
 */
export class DoubleTapGuard {
  private readonly blocker = new Node('doubleTapGuard');
  private timer = 0;

  /** Create it after all layers, so that its node is above them. */
  constructor(private readonly root: Node) {
    this.blocker.active = false;
    this.blocker.addComponent(BlockInputEvents);
    this.blocker.setSize(DOUBLE_TAP_AREA, DOUBLE_TAP_AREA);
    root.addChild(this.blocker);
  }

  get isOn(): boolean {
    return this.blocker.active;
  }

  /** Must be called while the view closes. */
  onClose(view: BaseView<never>): void {
    const touch = currentTouch();
    if (touch?.type !== TouchType.TOUCH_END) return;
    const isAnswer = view instanceof BasePanel && !CLOSE_BUTTONS.includes(touch.target.name);
    if (touch.target.getComponent(GameButton) && !isAnswer) return;
    if (!nodesOf(view).some((node) => node === touch.target || node.isAncestorOf(touch.target))) return;
    this.block(touch);
  }

  /** Must be called when a view has opened. `touch` is the one that has asked for it. */
  onOpen(view: BaseView<never>, touch: EventTouch | undefined): void {
    if (!(view instanceof BasePanel) || touch?.type !== TouchType.TOUCH_END) return;
    if (touch.target.getComponent(GameButton)) this.block(touch);
  }

  private block(touch: EventTouch): void {
    this.blocker.position = this.root.toLocal(touch.location);
    this.blocker.active = true;
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callLater(DOUBLE_TAP_TIME, () => {
      this.blocker.active = false;
    });
  }
}
