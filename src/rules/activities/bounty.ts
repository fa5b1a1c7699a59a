import { activityRule } from './activityRule';
import { any, columns, first, flag, gifts, list, type Read, record, row, whole } from './reading';

const task = columns({ code: whole }, { goal: first }, { gifts });
const kind = columns(
  { code: whole } /* from 1 */,
  { tasks: list(task) },
  { things: list(row(whole, whole)) } /* shown for the kind */,
);
const config = columns({ kinds: list(kind) }, any, { rounds: list(whole) } /* their number for each kind */);
const data = record({
  consumerRewardType: whole /* kind; 0: not chosen yet */,
  tasks: list(record({ code: whole, key: whole, targeted: flag })),
  roundNum: whole /* completed rounds */,
  totalGrade: whole,
});

type Data = Read<typeof data>;
export type BountyKind = Read<typeof kind>;

interface BountyStep {
  /** Undefined when no task is left in this round. */
  readonly code?: number;
  readonly progress: number;
  readonly goal: number;
}

/** The round's lowest goal whose reward hasn't been claimed. */
export function bountyStep({ tasks: rows }: BountyKind, { tasks }: Data): BountyStep {
  if (!tasks.length) return { code: rows[0]?.code, progress: 0, goal: rows[0]?.goal ?? 0 };
  const steps = tasks.flatMap(({ code, key, targeted }): Required<BountyStep>[] => {
    const row = rows.find((one) => one.code === code);
    return row && !targeted ? [{ code, progress: key, goal: row.goal }] : [];
  });
  const [firstStep, ...others] = steps;
  if (!firstStep) return { progress: 0, goal: 0 };
  return others.reduce((lowest, step) => (step.goal < lowest.goal ? step : lowest), firstStep);
}

/** Kinds without a number of rounds never end. */
export const isBountyOver = (rounds: number | undefined, { roundNum }: Data): boolean =>
  rounds !== undefined && roundNum >= rounds;

export const isStepDone = ({ progress, goal }: BountyStep): boolean => progress > 0 && progress >= goal;

/** The player chooses a kind of deed to be rewarded for. From then on it counts, goal after goal, round after round. */
export const bounty = activityRule(config, data, ({ kinds, rounds }, data) => {
  const place = data.consumerRewardType - 1;
  const chosen = kinds[place];
  if (!chosen || isBountyOver(rounds[place], data)) return [];
  const step = bountyStep(chosen, data);
  const task = chosen.tasks.find(({ code }) => code === step.code);
  return task && isStepDone(step) ? [[task.code, task.gifts]] : [];
});
