import { type GuideFlowLO, GuideStepLO } from '#config/table/guide';
import { StoryModule } from '#module/story/StoryModule';
import { TimeMgr } from '#runtime/TimeMgr';
import type { ExpressionParser } from '../ExpressionParser';
import { GuideType } from '../types/GuideType';
import { GuideStepVo } from './GuideStepVo';

/** Seconds to wait for the effect of a touch, before the finger shows again. */
export const ANSWER_TIME = 1.5;
/** Number of touches without an effect after which a lesson is suspended. */
const MAX_TOUCHES = 3;

/** A lesson that the player hasn't finished yet. */
export class GuideFlowVo {
  isFinish = false;
  /** Whether the lesson can run now. */
  isValid = false;
  /** The step to show; -1: none. */
  curStepIndex = -1;
  private readonly steps: readonly GuideStepVo[];
  /** Whether the lesson has been due before. Until then, its steps may seem done because data are missing. */
  private hasBegun = false;
  /** Whether the lesson can't go on, and is skipped until the next login. */
  private isSuspended = false;
  private readonly passed = new Set<number>();
  /** How often a step was touched, and when last. */
  private readonly touches = new Map<number, { count: number; time: number }>();

  constructor(readonly config: GuideFlowLO) {
    this.steps = [...(config.steps ?? [])].flatMap((id) => {
      const row = GuideStepLO.get(id);
      return row ? [new GuideStepVo(row, config.id)] : [];
    });
  }

  get id(): number {
    return this.config.id;
  }

  check(parser: ExpressionParser): void {
    const { condition, finish } = this.config;
    if (!this.isFinish) {
      this.isFinish = Boolean(finish && parser.run(finish)) || (this.hasBegun && this.areStepsDone(parser));
    }
    this.isValid = !this.isFinish && !this.isSuspended && (!condition || Boolean(parser.run(condition)));
    if (this.isValid) this.hasBegun = true;
  }

  checkStep(parser: ExpressionParser): void {
    this.curStepIndex = this.steps.findIndex(
      (step) =>
        !this.isDone(step, parser) &&
        !this.waitsForAnswer(step) &&
        (!step.condition || Boolean(parser.run(step.condition))),
    );
  }

  getCurStep(): GuideStepVo | undefined {
    return this.steps[this.curStepIndex];
  }

  /** Notes a touch on a step. If the step has a condition for its end (`target`), that decides whether it is done. */
  markStepID(stepID: number): void {
    const step = this.steps.find(({ id }) => id === stepID);
    if (!step) return;
    const count = (this.touches.get(stepID)?.count ?? 0) + 1;
    this.touches.set(stepID, { count, time: TimeMgr.timestamp });
    if (!step.target) this.passed.add(stepID);
    else if (count >= MAX_TOUCHES && step.guideType !== GuideType.TapAgain) this.suspend();
  }

  suspend(): void {
    this.isSuspended = true;
  }

  /** Whether the last step and all stories are done. */
  private areStepsDone(parser: ExpressionParser): boolean {
    const last = this.steps.at(-1);
    if (!last || !this.isDone(last, parser)) return false;
    return this.steps.every((step) => step.storyID === 0 || this.isDone(step, parser));
  }

  private isDone({ id, storyID, target }: GuideStepVo, parser: ExpressionParser): boolean {
    if (this.passed.has(id) || (storyID > 0 && StoryModule.Ins.isOver(storyID))) return true;
    return target !== '' && Boolean(parser.run(target));
  }

  private waitsForAnswer({ id, guideType }: GuideStepVo): boolean {
    const touch = this.touches.get(id);
    if (!touch || guideType === GuideType.TapAgain) return false;
    return TimeMgr.timestamp - touch.time < ANSWER_TIME;
  }
}
