import type { Triple } from '#config/column/columns';
import { dayOf, isCurrent } from '../days';
import type { Extra } from '../dev/commands';
import type { Act } from './Act';
import type { Outcome } from './activity';

export interface SkillRuns {
  /** Whether marks can be rewarded again every day, rather than once. */
  readonly isDaily?: boolean;
  /** Minimum seconds for each point. Faster results are refused as impossible. */
  readonly pointTime: number;
  /** Marks in points, and their rewards. */
  readonly tiers: readonly (readonly [mark: number, gift: readonly Triple[]])[];
}

interface Results {
  best: number;
  /** The day of the best run. */
  day: number;
  /** Server seconds at which the last result came in; the next run began after it. */
  last: number;
}

/** Games of skill run on the client, free and without a limit. The best result earns all marks up to it, once. */
export function runsOfSkill({ isDaily = false, pointTime, tiers }: SkillRuns) {
  const bestOf = ({ own, now }: Act<Results>) => {
    const isNow = isCurrent(own, 'day', dayOf(now));
    return isDaily && !isNow ? 0 : own.best;
  };
  return {
    keeps: (): Results => ({ best: 0, day: 0, last: 0 }),
    tell: (act: Act<Results>) => ({ hGrade: bestOf(act) }),
    operate(act: Act<Results>, args: Extra): Outcome | undefined {
      const grade = args.num('grade');
      const { own, now, start } = act;
      if (grade * pointTime > now - Math.max(own.last, start)) return undefined;
      const best = bestOf(act);
      return {
        gives: tiers.flatMap(([mark, gift]) =>
          mark > best && mark <= grade ? gift : [],
        ) as Outcome['gives'],
        after: () =>
          void Object.assign(own, {
            best: Math.max(best, grade),
            day: dayOf(now),
            last: now,
          }),
      };
    },
  };
}

/** The marks as clients read them. */
export const tierRows = ({ tiers }: SkillRuns) =>
  tiers.map(([mark, gift], place) => [place + 1, mark, gift] as const);
