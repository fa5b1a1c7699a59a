import { engine } from '#engine/Engine';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { UIMgr } from '#framework/view/UIMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { wholeScreen } from '../conditions/places';
import { GuideModule } from '../GuideModule';
import { hasFinger } from '../types/GuideType';
import type { GuideStepVo } from '../vos/GuideStepVo';
import { type GuideTouchArea, GuideTouchAreaRect } from '../vos/GuideTouchArea';
import { GuideFinger } from './GuideFinger';
import { GuideSpot } from './GuideSpot';
import { GuideTip } from './GuideTip';

/** Seconds between two looks at the target, and after which one that isn't there is given up. */
const [LOOK_TIME, PATIENCE] = [0.2, 4];
/** Who misses a step more often than this may leave the lesson. */
const MOST_MISSES = 10;

/** What is shown: a step, and where it wants to be touched. */
interface GuideEffect {
  readonly flowID: number;
  readonly stepID: number;
  readonly stepVo: GuideStepVo;
  readonly touchArea: GuideTouchArea;
}

/**
 * A friend, not a fence: points at the next thing to touch and lets that touch through. Any other only lights up the
 * target.
 */
export class GuideView extends BaseView {
  override skinName = 'guide/prefabs/guide_view';
  override alwaysCache = true;
  override isPlayDefaultCloseSound = false;
  override isBlockInputEvents = false;
  private readonly ui = this.parts({ guide_view: Node, skip_btn: GameButton });
  private readonly finger = new GuideFinger();
  private readonly tip = new GuideTip();
  private readonly spot = new GuideSpot();
  private effect: GuideEffect | undefined;
  /** The step that shows hasn't been touched. */
  private isPending = false;
  /** Touches beside the target of one step, however often that has moved. */
  private readonly misses = { stepID: 0, count: 0 };
  private timer = 0;
  /** Seconds for which the target has been looked for in vain. */
  private searching = 0;
  /** The target is there, below something else: the lesson waits until that has gone. */
  private isCovered = false;

  override init(root: Node, standsAlone?: boolean): void {
    super.init(root, standsAlone);
    for (const part of [this.finger, this.tip, this.spot]) part.init(root);
    this.ui.guide_view.touchRule = (world) => this.takes(world);
  }

  /** Also when the next step is due while it is open. */
  override initRunData(): void {
    this.searching = 0;
    this.look();
    this.timer ||= TimeMgr.callInterval(LOOK_TIME, this.follow, this);
  }

  override addEvents(): void {
    this.hear(this.ui.skip_btn, BtnEventType.OnTouchTap, this.onSkip);
  }

  override onClose(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    const { effect, isPending } = this;
    this.apply(undefined);
    if (effect && isPending) GuideModule.Ins.markStep(effect.flowID, effect.stepID, false);
  }

  /** The target may come late, move, or go. */
  private follow(): void {
    this.look();
    const step = GuideModule.Ins.getStepVo();
    this.searching = step && !this.effect && !this.isCovered ? this.searching + LOOK_TIME : 0;
    if (!step || this.searching < PATIENCE) return;
    this.searching = 0;
    GuideModule.Ins.layAside(step.flowId);
  }

  private look(): void {
    const step = GuideModule.Ins.getStepVo();
    const touchArea = step && this.getTouchArea(step);
    if (!step || !touchArea) {
      this.apply(undefined);
      return;
    }
    const { effect } = this;
    const isSame = effect?.stepVo === step && isNear(effect.touchArea.orginPos(), touchArea.orginPos());
    if (!isSame) this.apply({ flowID: step.flowId, stepID: step.id, stepVo: step, touchArea });
  }

  /** In the space of this screen; nothing while there is nothing to touch. */
  private getTouchArea(step: GuideStepVo): GuideTouchArea | undefined {
    let area: GuideTouchArea | undefined;
    this.isCovered = false;
    if (step.toucharea) {
      area = GuideModule.Ins.runOperation(step.toucharea) as GuideTouchArea | undefined;
      if (!area || area.isEmpty) return undefined;
      this.isCovered = this.isBelowOthers(area);
      if (this.isCovered) return undefined;
    } else {
      const { effect } = this;
      area = effect ? new GuideTouchAreaRect(effect.touchArea.orginPos(), 0, 0) : wholeScreen();
      area.valid = false;
    }
    area.transform(this.ui.guide_view, step.offset);
    return area;
  }

  /** Whether a touch there would go to something else than the target. */
  private isBelowOthers(area: GuideTouchArea): boolean {
    const { node } = area;
    if (!node) return false;
    const { x, y } = area.orginPos();
    const { x: width, y: height } = UIMgr.Ins.canvasSize;
    this.root.touchless = true;
    const owner = engine.touches.ownerAt({ x: x + width, y: y + height });
    this.root.touchless = false;
    return owner !== undefined && owner !== node && !owner.isAncestorOf(node) && !node.isAncestorOf(owner);
  }

  private apply(effect: GuideEffect | undefined): void {
    if (!effect && !this.effect) return;
    this.effect = effect;
    this.isPending = effect !== undefined;
    this.spot.rest();
    if (!effect) {
      this.finger.rest();
      this.tip.rest();
      this.ui.skip_btn.node.active = false;
      return;
    }
    const { stepVo, stepID, touchArea } = effect;
    if (this.misses.stepID !== stepID) Object.assign(this.misses, { stepID, count: 0 });
    this.ui.skip_btn.node.active = this.misses.count > MOST_MISSES;
    const centre = touchArea.getCenter();
    if (hasFinger(stepVo.guideType)) this.finger.point(centre);
    else this.finger.rest();
    this.tip.say(stepVo.tips, centre);
    if (stepVo.operation) GuideModule.Ins.runOperation(stepVo.operation);
  }

  /** Whether a touch ends here. */
  private takes(world: Readonly<Point>): boolean {
    // It may have moved since the last look.
    this.look();
    const { effect } = this;
    // Nobody is held who isn't shown where to touch.
    if (!effect) return false;
    const { flowID, stepID, touchArea } = effect;
    if (touchArea.touchIn(this.ui.guide_view.toLocal(world))) {
      this.isPending = false;
      GuideModule.Ins.markStep(flowID, stepID);
      return false;
    }
    this.misses.count++;
    this.ui.skip_btn.node.active = this.misses.count > MOST_MISSES;
    if (touchArea.valid) this.spot.light(touchArea.getCenter());
    return true;
  }

  private onSkip(): void {
    for (const { id } of GuideModule.Ins.doingFlow) GuideModule.Ins.setGuideInfo(id);
    this.isPending = false;
    this.close();
  }
}

function isNear(a: Readonly<Point>, b: Readonly<Point>): boolean {
  return Math.abs(a.x - b.x) < 1 && Math.abs(a.y - b.y) < 1;
}
