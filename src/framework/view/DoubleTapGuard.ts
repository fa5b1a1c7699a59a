import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { DOUBLE_TAP_TIME, TouchType } from '#engine/input/EventTouch';
import { currentTouch } from '#engine/input/TouchDispatcher';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { TimeMgr } from '#runtime/TimeMgr';
import type { BaseView } from './base/BaseView';
import { nodesOf } from './OpenViews';

/** Side of the square around the closing tap in which both halves of a double tap lie. Taps elsewhere are meant. */
const DOUBLE_TAP_AREA = 160;

/**
 * When a tap closes a screen, blocks the second half of a double tap, which would reach the views below. Only taps on
 * the screen's background count, because buttons are pressed on purpose.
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
    if (touch?.type !== TouchType.TOUCH_END || touch.target.getComponent(GameButton)) return;
    if (!nodesOf(view).some((node) => node === touch.target || node.isAncestorOf(touch.target))) return;
    this.blocker.position = this.root.toLocal(touch.location);
    this.blocker.active = true;
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callLater(DOUBLE_TAP_TIME, () => {
      this.blocker.active = false;
    });
  }
}
