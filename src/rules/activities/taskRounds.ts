import { activityRule } from './activityRule';
import { columns, first, flag, gifts, list, record, row, text, whole } from './reading';

const task = columns({ code: whole }, { goal: first }, { gifts }, { deed: whole }, { title: text });

const config = columns(
  { rounds: whole },
  { tasks: list(task) } /* of all rounds, one after another */,
  { things: list(row(whole, whole)) } /* items whose number screens show */,
  { shownRounds: whole } /* number of rounds after which screens raise the goal */,
);
const data = record({ tasks: list(record({ code: whole, key: whole, targeted: flag })) });

type Config = ReturnType<typeof config>;
type Data = ReturnType<typeof data>;

/** A task of the current round. Progress and goal count from the beginning of the round. */
interface RoundTask {
  readonly code: number;
  readonly title: string;
  readonly gift: ReturnType<typeof gifts>;
  readonly progress: number;
  readonly goal: number;
  readonly state: 'open' | 'ready' | 'claimed';
}

/** Returns the number of completed rounds, and the tasks of the current one. */
export function readRound(
  { rounds, tasks }: Config,
  { tasks: records }: Data,
): { done: number; tasks: RoundTask[] } {
  const size = Math.floor(tasks.length / Math.max(1, rounds));
  const recordOf = (code: number) => records.findLast((one) => one.code === code);
  const roundAt = (round: number) => tasks.slice(round * size, (round + 1) * size);
  let done = 0;
  while (done < rounds && size && roundAt(done).every(({ code }) => recordOf(code)?.targeted)) done++;
  const current = Math.min(done, rounds - 1);
  const earlier = tasks.slice(0, Math.max(0, current) * size);
  const shown = roundAt(current).map(({ code, goal: target, gifts: gift, deed, title }): RoundTask => {
    const { goal: base = 0 } = earlier.findLast((other) => other.deed === deed) ?? {};
    const known = recordOf(code);
    const progress = Math.min(known?.key ?? 0, target);
    const state = !known || progress < target ? 'open' : known.targeted ? 'claimed' : 'ready';
    return { code, title, gift, progress: progress - base, goal: target - base, state };
  });
  return { done, tasks: shown };
}

/** Tasks in rounds: the next round begins when all rewards of one are claimed. */
export const taskRounds = activityRule(config, data, (config, data) =>
  readRound(config, data)
    .tasks.filter(({ state }) => state === 'ready')
    .map(({ code, gift }) => [code, gift]),
);
