import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { SubView } from '#framework/view/base/SubView';
import { i18n } from '#runtime/i18n';
import type { GuideStepVo } from '../vos/GuideStepVo';
import { fingerTurn } from './GuideFinger';

/** Distances from the centre of the target to that of the bubble, without and with the hand between them. */
const [BUBBLE_DISTANCE, DISTANCE_WITH_HAND] = [152, 262];
/** Minimum distance between the bubble and the edges of the screen. */
const SCREEN_MARGIN = 20;
/** Seconds until a new text appears. */
const BUBBLE_DELAY = 0.2;

/** Speech bubble beside the target. */
export class GuideTip extends SubView {
  private readonly ui = this.parts({ tips1: Node, lb_tip1: Label });

  say([isShown, words, [dx, dy] = [0, 0]]: GuideStepVo['tips'], target: Readonly<Point>): void {
    if (!isShown || !words) {
      this.clear();
      return;
    }
    const { tips1, lb_tip1 } = this.ui;
    const isNew = !tips1.active || lb_tip1.string !== i18n(words);
    lb_tip1.string = i18n(words);
    const { x, y } = this.placeFor(target);
    tips1.setPosition(x + dx, y + dy);
    tips1.active = true;
    if (!isNew) return;
    stopTweens(tips1);
    tips1.opacity = 0;
    tween(tips1).delay(BUBBLE_DELAY).to(0.15, { opacity: 255 }).start();
  }

  clear(): void {
    this.ui.tips1.active = false;
  }

  /** Position of the bubble: above the target, or below it if there is no room. The bubble doesn't cover the hand. */
  private placeFor(target: Readonly<Point>): Point {
    const { tips1 } = this.ui;
    const { width, height } = this.root;
    const side = Math.max(0, (width - tips1.width) / 2 - SCREEN_MARGIN);
    const isHandAbove = fingerTurn(target) !== fingerTurn({ x: 0, y: 0 });
    const above = target.y + (isHandAbove ? DISTANCE_WITH_HAND : BUBBLE_DISTANCE);
    const fits = above + tips1.height / 2 + SCREEN_MARGIN <= height / 2;
    const x = Math.min(Math.max(target.x, -side), side);
    return { x, y: fits ? above : target.y - DISTANCE_WITH_HAND };
  }
}
