import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Their files are short, by which a first run would begin with them last, and wait for them at its end. */
const LONG = /(screens|lostAnswers|guide|language|chatFlood|guildWar|firstVisit)\.test/;

export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const place = ({ project, moduleId }: TestSpecification) =>
      project.config.sequence.groupOrder - (LONG.test(moduleId) ? 0.5 : 0);
    return (await super.sort(files)).sort((a, b) => place(a) - place(b));
  }
}
