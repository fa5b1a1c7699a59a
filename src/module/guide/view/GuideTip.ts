import type { Point } from '#engine/math/geometry';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { SubView } from '#framework/view/base/SubView';
import { i18n } from '#runtime/i18n';
import type { GuideStepVo } from '../vos/GuideStepVo';
import { fingerTurn } from './GuideFinger';

/** Between the middles of the target and of the bubble, and where the hand lies between them. */
const [NEAR, BEYOND_HAND] = [152, 262];
const EDGE = 20;
const COMES_AFTER = 0.2;

/** What the owl says beside the target. */
export class GuideTip extends SubView {
  private readonly ui = this.parts({ tips1: Node, lb_tip1: Label });

  say([isShown, words, [dx, dy] = [0, 0]]: GuideStepVo['tips'], target: Readonly<Point>): void {
    if (!isShown || !words) {
      this.rest();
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
    tween(tips1).delay(COMES_AFTER).to(0.15, { opacity: 255 }).start();
  }

  rest(): void {
    this.ui.tips1.active = false;
  }

  /** Above the target, or below where there is no room; the hand stays clear. */
  private placeFor(target: Readonly<Point>): Point {
    const { tips1 } = this.ui;
    const { width, height } = this.root;
    const side = Math.max(0, (width - tips1.width) / 2 - EDGE);
    const isHandAbove = fingerTurn(target) !== fingerTurn({ x: 0, y: 0 });
    const above = target.y + (isHandAbove ? BEYOND_HAND : NEAR);
    const fits = above + tips1.height / 2 + EDGE <= height / 2;
    const x = Math.min(Math.max(target.x, -side), side);
    return { x, y: fits ? above : target.y - BEYOND_HAND };
  }
}
