import type { Triple } from '#config/column/columns';
import { HangUpLO } from '#config/table/hangUp';
import {
  DailyTaskBoxRewardLO,
  SecondAchievementLevelLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { amountsOf } from '#server/game/entities';

/** What all tasks together fall short of, and stages that give less than those before. */
export function outOfReach(): string[] {
  return [...shortOfPoints(), ...fallingIncome()];
}

function shortOfPoints(): string[] {
  const tasks = TaskLO.store.getValues();
  const of = (kind: TaskType) => tasks.filter(({ type }) => type === kind);
  const top = (boxes: Iterable<{ progress: number }>) =>
    Math.max(...[...boxes].map(({ progress }) => progress));
  // The last level leads nowhere.
  const steps = SecondAchievementLevelLO.store.getValues().slice(0, -1);
  // Each with the place among a task's rewards where the screens show the points.
  const needs = [
    [of(TaskType.Daily), 0, Experience.EExpTypeDailyTask, top(DailyTaskBoxRewardLO.store)],
    [of(TaskType.Week), 0, Experience.EExpTypeWeekTask, top(WeekTaskBoxRewardLO.store)],
    [
      SecondAchievementTaskLO.store.getValues(),
      1,
      Experience.EExpTypeSecondAchievement,
      steps.reduce((sum, { exp }) => sum + exp, 0),
    ],
  ] as const;
  return needs.flatMap(([list, place, kind, need]) => {
    const given = list
      .map(({ rewards }) => amountsOf(rewards)[place])
      .filter((reward) => reward?.[0] === EntityType.EEntityTypeExp && reward[1] === kind)
      .reduce((sum, [, , num]) => sum + num, 0);
    return given < need ? [`all tasks give ${given} ${Experience[kind]}, while ${need} are needed`] : [];
  });
}

/** Rare things come with some stages only. */
function fallingIncome(): string[] {
  const most = new Map<string, number>();
  return HangUpLO.store.getValues().flatMap(({ id, passRewards }) =>
    amountsOf(passRewards).flatMap(([type, code, num]: Triple) => {
      const key = `${type}_${code}`;
      const before = most.get(key) ?? 0;
      most.set(key, Math.max(before, num));
      return num < before ? [`stage ${id} gives ${num} of ${key}, after ${before}`] : [];
    }),
  );
}
