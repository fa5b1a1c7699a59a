import { engine } from '#engine/Engine';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';
import { GameButton } from '#extension/game/GameButton';
import { BaseView } from '#framework/view/base/BaseView';
import { UIMgr } from '#framework/view/UIMgr';
import { wholeScreen } from '../conditions/places';
import { GuideModule } from '../GuideModule';
import { hasFinger } from '../types/GuideType';
import type { GuideStepVo } from '../vos/GuideStepVo';
import { type GuideTouchArea, GuideTouchAreaRect } from '../vos/GuideTouchArea';
import { GuideFinger } from './GuideFinger';
import { GuideSpot } from './GuideSpot';
import { GuideTip } from './GuideTip';

/** Seconds between two checks of the target, and seconds after which a lesson with a missing target is suspended. */
const [CHECK_INTERVAL, SEARCH_TIMEOUT] = [0.2, 4];
/** Maximum number of touches beside a step's target before the player can skip the lesson. */
const MAX_MISSES = 10;

/** The step on the screen, with the area to touch. */
interface GuideEffect {
  readonly flowID: number;
  readonly stepID: number;
  readonly stepVo: GuideStepVo;
  readonly touchArea: GuideTouchArea;
}

/**
 * Points at the next thing to touch, and lets touches there through. Touches elsewhere are blocked, and highlight the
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
  /** Whether the player hasn't touched the target of the current step yet. */
  private isPending = false;
  /** Number of touches beside the target of the current step, also from before the target has moved. */
  private readonly misses = { stepID: 0, count: 0 };
  /** Seconds since the target was last found. */
  private missingTime = 0;
  /** Whether something covers the target. The lesson waits until that has gone. */
  private isCovered = false;

  override init(root: Node): void {
    for (const part of [this.finger, this.tip, this.spot]) part.init(root);
    this.ui.guide_view.touchRule = (world) => this.takesTouch(world);
  }

  /** Also called when the next step is due while this screen is open. */
  override initRunData(): void {
    this.missingTime = 0;
    this.updateTarget();
    this.timers.every(CHECK_INTERVAL, this.checkTarget);
  }

  override addEvents(): void {
    this.onTap(this.ui.skip_btn, this.onSkip);
  }

  override onClose(): void {
    const { effect, isPending } = this;
    this.apply(undefined);
    if (effect && isPending) GuideModule.Ins.markStep(effect.flowID, effect.stepID, false);
  }

  /** The step to point at. A story has no target, and must not block touches until it begins. */
  private get step(): GuideStepVo | undefined {
    const step = GuideModule.Ins.getStepVo();
    return step?.storyID ? undefined : step;
  }

  /** Called at intervals, because the target may appear late, move or vanish. */
  private checkTarget(): void {
    this.updateTarget();
    const { step } = this;
    this.missingTime = step && !this.effect && !this.isCovered ? this.missingTime + CHECK_INTERVAL : 0;
    if (!step || this.missingTime < SEARCH_TIMEOUT) return;
    this.missingTime = 0;
    GuideModule.Ins.suspend(step.flowId);
  }

  private updateTarget(): void {
    const { step } = this;
    const touchArea = step && this.getTouchArea(step);
    if (!step || !touchArea) {
      this.apply(undefined);
      return;
    }
    const { effect } = this;
    const isSame = effect?.stepVo === step && isNear(effect.touchArea.orginPos(), touchArea.orginPos());
    if (!isSame) this.apply({ flowID: step.flowId, stepID: step.id, stepVo: step, touchArea });
  }

  /** The step's area in the coordinates of this screen; undefined while the target is missing or covered. */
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
    // A touch beside the target turns on the light, which stays until the player touches the target, even if that moves.
    if (this.isPending && effect?.touchArea.valid && effect.stepVo === this.effect?.stepVo)
      this.spot.follow(effect.touchArea.getCenter());
    else this.spot.clear();
    this.effect = effect;
    this.isPending = effect !== undefined;
    if (!effect) {
      this.finger.clear();
      this.tip.clear();
      this.ui.skip_btn.node.active = false;
      return;
    }
    const { stepVo, stepID, touchArea } = effect;
    if (this.misses.stepID !== stepID) Object.assign(this.misses, { stepID, count: 0 });
    this.ui.skip_btn.node.active = this.misses.count > MAX_MISSES;
    const centre = touchArea.getCenter();
    if (hasFinger(stepVo.guideType)) this.finger.point(centre);
    else this.finger.clear();
    this.tip.say(stepVo.tips, centre);
    if (stepVo.operation) GuideModule.Ins.runOperation(stepVo.operation);
  }

  /** Whether this screen takes a touch instead of letting it through. */
  private takesTouch(world: Readonly<Point>): boolean {
    // The target may have moved since the last check.
    this.updateTarget();
    const { effect } = this;
    // Without a target on the screen, no touch is blocked.
    if (!effect) return false;
    const { flowID, stepID, touchArea } = effect;
    if (touchArea.touchIn(this.ui.guide_view.toLocal(world))) {
      this.isPending = false;
      // The step may stay, and ask for more taps.
      this.spot.clear();
      GuideModule.Ins.markStep(flowID, stepID);
      return false;
    }
    this.misses.count++;
    this.ui.skip_btn.node.active = this.misses.count > MAX_MISSES;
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
