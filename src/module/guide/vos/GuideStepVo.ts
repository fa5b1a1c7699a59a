import type { GuideStepLO } from '#config/table/guide';
import type { Point } from '#engine/math/geometry';
import { readJson } from '#runtime/readJson';
import type { GuideType } from '../types/GuideType';

/** A step of a lesson: something to touch, or a story. */
export class GuideStepVo {
  constructor(
    readonly config: GuideStepLO,
    readonly flowId: number,
  ) {}

  get id(): number {
    return this.config.id;
  }

  get condition(): string {
    return this.config.condition;
  }

  get target(): string {
    return this.config.target;
  }

  get toucharea(): string {
    return this.config.toucharea;
  }

  get operation(): string {
    return this.config.operation;
  }

  get lockID(): number {
    return this.config.lockID;
  }

  get guideType(): GuideType {
    return this.config.guideType;
  }

  get storyID(): number {
    return this.config.storyID;
  }

  get offset(): Readonly<Point> {
    return this.config.offset;
  }

  /** Whether there is a tip, its text, and the offset of its bubble. */
  get tips() {
    return readJson(this.config.tips) ?? [];
  }
}
