import { type GuideFlowLO, GuideStepLO } from '#config/table/guide';
import { StoryModule } from '#module/story/StoryModule';
import { TimeMgr } from '#runtime/TimeMgr';
import type { ExpressionParser } from '../ExpressionParser';
import { GuideType } from '../types/GuideType';
import { GuideStepVo } from './GuideStepVo';

/** Seconds in which what a touch has asked for may come, before the finger asks again. */
export const ANSWER_TIME = 1.5;
/** After so many touches without an answer the lesson leaves the player alone. */
const MOST_TOUCHES = 3;

/** A lesson that the player hasn't finished yet. */
export class GuideFlowVo {
  isFinish = false;
  /** It may run now. */
  isValid = false;
  /** The step to show; -1: none. */
  curStepIndex = -1;
  private readonly steps: readonly GuideStepVo[];
  /** It has been due once. Before that, steps may look done only because nothing is known yet. */
  private hasBegun = false;
  /** Can't go on, and is left alone until the next login. */
  private isAside = false;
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
      this.isFinish = Boolean(finish && parser.run(finish)) || (this.hasBegun && this.isThrough(parser));
    }
    this.isValid = !this.isFinish && !this.isAside && (!condition || Boolean(parser.run(condition)));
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

  /** It was touched. Whether that was enough, its own test tells; without one it was. */
  markStepID(stepID: number): void {
    const step = this.steps.find(({ id }) => id === stepID);
    if (!step) return;
    const count = (this.touches.get(stepID)?.count ?? 0) + 1;
    this.touches.set(stepID, { count, time: TimeMgr.timestamp });
    if (!step.target) this.passed.add(stepID);
    else if (count >= MOST_TOUCHES && step.guideType !== GuideType.TapAgain) this.layAside();
  }

  /** A story has ended, however it went: nobody is asked to hear it twice. */
  markStory(storyID: number): void {
    for (const step of this.steps) if (step.storyID === storyID) this.passed.add(step.id);
  }

  layAside(): void {
    this.isAside = true;
  }

  /** The last tap has done its work, and all that was to be told has been told. */
  private isThrough(parser: ExpressionParser): boolean {
    const last = this.steps.at(-1);
    if (!last || !this.isDone(last, parser)) return false;
    return this.steps.every((step) => step.storyID === 0 || this.isDone(step, parser));
  }

  private isDone({ id, storyID, target }: GuideStepVo, parser: ExpressionParser): boolean {
    if (this.passed.has(id) || (storyID > 0 && StoryModule.Ins.isRecord(storyID))) return true;
    return target !== '' && Boolean(parser.run(target));
  }

  private waitsForAnswer({ id, guideType }: GuideStepVo): boolean {
    const touch = this.touches.get(id);
    if (!touch || guideType === GuideType.TapAgain) return false;
    return TimeMgr.timestamp - touch.time < ANSWER_TIME;
  }
}
