import type { Triple } from '#config/column/columns';
import type { TaskDeed } from '#proxy/proto/TaskProto';
import { taskRounds } from '#rules/activities/taskRounds';
import type { Act } from './Act';

interface Goal {
  /** In both languages. */
  readonly title: string;
  readonly deed: TaskDeed;
  /** Number of deeds to reach in each round, counted since the run began. */
  readonly targets: readonly number[];
  /** Gifts of each round. The last ones repeat. */
  readonly gifts: readonly (readonly Triple[])[];
}

/** Tasks in rounds: `activity({ code, shows, runs, ...goals([…]) })` */
export function goals(list: readonly Goal[]) {
  const [{ targets: rounds }] = list;
  const codeOf = (round: number, place: number) => 100 * (round + 1) + place + 1;
  const tasks = rounds.flatMap((_, round) =>
    list.map(({ title, deed, targets, gifts }, place) => {
      const gift = gifts[Math.min(round, gifts.length - 1)];
      return { code: codeOf(round, place), goal: targets[round], gift, deed, title };
    }),
  );
  const rows = tasks.map(({ code, goal, gift, deed, title }) => [code, [goal], gift, deed, title] as const);
  return {
    rule: taskRounds,
    config: [rounds.length, rows, [], 0] as const,
    tell: (act: Act) => ({
      tasks: tasks.map(({ code, deed }) => ({
        code,
        taskSubType: deed,
        key: act.done(deed),
        targeted: act.taken(code) > 0,
      })),
    }),
  };
}
