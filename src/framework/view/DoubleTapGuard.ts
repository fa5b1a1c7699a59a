import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { TouchType } from '#engine/input/EventTouch';
import { currentTouch } from '#engine/input/TouchDispatcher';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { TimeMgr } from '#runtime/TimeMgr';
import type { BaseView } from './base/BaseView';
import { NodeUtils } from './NodeUtils';
import { nodesOf } from './OpenViews';

/** Seconds after a closing tap in which the next one belongs to it, as the second half of a double tap. */
const DOUBLE_TAP_TIME = 0.3;

/**
 * Keeps the second tap of a double tap from what lies below a screen that the first one has closed. Only taps on the
 * screen's ground count: a button is pressed on purpose.
 */
export class DoubleTapGuard {
  private readonly ground = new Node('doubleTapGuard');
  private timer = 0;

  /** Has to stand above all layers. */
  constructor(root: Node) {
    this.ground.active = false;
    this.ground.addComponent(BlockInputEvents);
    root.addChild(this.ground);
    NodeUtils.addWidget(this.ground, 0, 0, 0, 0);
  }

  get isOn(): boolean {
    return this.ground.active;
  }

  /** To be called while the view closes. */
  onClose(view: BaseView<never>): void {
    const touch = currentTouch();
    if (touch?.type !== TouchType.TOUCH_END || touch.target.getComponent(GameButton)) return;
    if (!nodesOf(view).some((node) => node === touch.target || node.isAncestorOf(touch.target))) return;
    this.ground.active = true;
    TimeMgr.remove(this.timer);
    this.timer = TimeMgr.callLater(DOUBLE_TAP_TIME, () => {
      this.ground.active = false;
    });
  }
}
