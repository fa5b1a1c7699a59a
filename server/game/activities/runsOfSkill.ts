import type { Triple } from '#config/column/columns';
import type { Extra } from '../commands';
import { dayOf, isCurrent } from '../days';
import type { Act } from './Act';
import type { Outcome } from './activity';

export interface SkillRuns {
  /** What the best run of each day brings anew; else each mark pays once. */
  readonly isDaily?: boolean;
  /** A run needs this many seconds for a point, and more: nobody is quicker. */
  readonly pointTime: number;
  readonly tiers: readonly (readonly [mark: number, gift: readonly Triple[]])[];
}

interface Kept {
  best: number;
  /** The day of the best run. */
  day: number;
  /** When the last run ended: the next one has begun since. */
  last: number;
}

/** Games of skill are played on the client, free and without number. The best run earns all marks up to it, once. */
export function runsOfSkill({ isDaily = false, pointTime, tiers }: SkillRuns) {
  const bestOf = ({ own, now }: Act<Kept>) => {
    const isNow = isCurrent(own, 'day', dayOf(now));
    return isDaily && !isNow ? 0 : own.best;
  };
  return {
    keeps: (): Kept => ({ best: 0, day: 0, last: 0 }),
    tell: (act: Act<Kept>) => ({ hGrade: bestOf(act) }),
    operate(act: Act<Kept>, args: Extra): Outcome | undefined {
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
            day: Math.max(own.day, dayOf(now)),
            last: now,
          }),
      };
    },
  };
}

/** As the clients know the marks. */
export const tierRows = ({ tiers }: SkillRuns) =>
  tiers.map(([mark, gift], place) => [place + 1, mark, gift] as const);
