import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Slow test files. A first run sorts by file size, and would start these small files last. */
const SLOW = /(screens|lateAnswers|lostAnswers|guide|gallery|login|chatFlood|guildWar|firstVisit)\.test/;

/** Starts slow test files first, so that the run doesn't end with waiting for them. */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isSlow = ({ moduleId }: TestSpecification) => Number(SLOW.test(moduleId));
    return (await super.sort(files)).sort((a, b) => isSlow(b) - isSlow(a));
  }
}
