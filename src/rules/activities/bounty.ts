import { activityRule } from './activityRule';
import { any, flag, gifts, list, type Read, record, row, whole } from './reading';

const task = row(whole /* code */, list(whole) /* the goal first */, gifts);
const kind = row(whole /* id, from 1 */, list(task), list(row(whole, whole)) /* what stands for it */);
const config = row(list(kind), any, list(whole) /* each kind's rounds */);
const data = record({
  consumerRewardType: whole /* 0: none was chosen yet */,
  tasks: list(record({ code: whole, key: whole, targeted: flag })),
  roundNum: whole /* that are done */,
  totalGrade: whole,
});

type Data = Read<typeof data>;
export type BountyKind = Read<typeof kind>;

export interface BountyStep {
  /** Nothing: no task is left in this round. */
  readonly code?: number;
  readonly progress: number;
  readonly goal: number;
}

/** The lowest goal of the round whose gift wasn't taken. */
export function bountyStep([, rows]: BountyKind, { tasks }: Data): BountyStep {
  if (!tasks.length) return { code: rows[0]?.[0], progress: 0, goal: rows[0]?.[1][0] ?? 0 };
  const steps = tasks.flatMap(({ code, key, targeted }): Required<BountyStep>[] => {
    const row = rows.find(([one]) => one === code);
    return row && !targeted ? [{ code, progress: key, goal: row[1][0] ?? 0 }] : [];
  });
  const [first, ...others] = steps;
  if (!first) return { progress: 0, goal: 0 };
  return others.reduce((least, step) => (step.goal < least.goal ? step : least), first);
}

/** Rounds that nobody has set never end. */
export const isBountyOver = (rounds: number | undefined, { roundNum }: Data): boolean =>
  rounds !== undefined && roundNum >= rounds;

export const isStepDone = ({ progress, goal }: BountyStep): boolean => progress > 0 && progress >= goal;

/** The player chooses what he wants to be rewarded for; from then on it counts, goal after goal and round after round. */
export const bounty = activityRule(config, data, ([kinds, , rounds], data) => {
  const place = data.consumerRewardType - 1;
  const chosen = kinds[place];
  if (!chosen || isBountyOver(rounds[place], data)) return [];
  const step = bountyStep(chosen, data);
  const gift = chosen[1].find(([code]) => code === step.code)?.[2];
  return gift && step.code !== undefined && isStepDone(step) ? [[step.code, gift]] : [];
});
