import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { constNumber } from '#config/constants';
import { FishingBoxUpgradeLO } from '#config/table/fishing';
import { HangUpLO } from '#config/table/hangUp';
import { MagicalLO, MagicalSectionLO } from '#config/table/magicals';
import { SummonerDestinyLO } from '#config/table/player';
import {
  DailyTaskBoxRewardLO,
  SecondAchievementLevelLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { openingStage } from '#rules/growth/openings';
import { offeringOf } from '#rules/growth/reforms';
import { readJson } from '#runtime/readJson';

/** Goals that all rewards together miss, points and room without a use, and stages that give less than earlier ones. */
export function outOfReach(): string[] {
  return [...shortOfPoints(), ...idlePoints(), ...shortOfCups(), ...crowdedTank(), ...fallingIncome()];
}

const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, num) => sum + num, 0);

/** Achievement points beyond the last level. */
function idlePoints(): string[] {
  const levels = SecondAchievementLevelLO.store.getValues().map(({ exp }) => exp);
  const given = sumOf(
    SecondAchievementTaskLO.store.getValues().map(({ rewards }) => amountsOf(rewards)[1]?.[2] ?? 0),
  );
  const idle = given - sumOf(levels);
  return idle > 0 ? [`${idle} points of achievements lead to no further level`] : [];
}

/** Things that come mainly from the adventure's cups, when all cups together hold too few of them. */
function shortOfCups(): string[] {
  const inCups = (isWanted: (thing: Triple) => boolean, from = 1) =>
    sumOf(
      HangUpLO.store
        .getValues()
        .filter(({ id }) => id >= from)
        .flatMap(({ rewards }) => amountsOf(rewards).filter(isWanted))
        .map(([, , num]) => num),
    );
  const pages = SummonerDestinyLO.store.getValues().flatMap(({ costs }) => readJson<Triple[]>(costs));
  const [[, page]] = pages;
  // Reforming an artifact takes others. Those from cups before the reform opens may have been used up.
  const breaks = MagicalSectionLO.store.map((row) => ({ code: row.code, offering: offeringOf(row) }));
  const offerings = [...new Set(breaks.map(({ code }) => code))].map((artifact) => {
    const offered = breaks.filter(({ code }) => code === artifact).flatMap(({ offering }) => offering);
    const isOfColor = ([type, code]: Triple) =>
      type === EntityType.EEntityTypeMagical &&
      offered.some(([color]) => color === MagicalLO.get(code)?.color) &&
      MagicalLO.get(code)?.type === MagicalType.Normal;
    return {
      what: `artifacts for the reform of ${artifact}`,
      need: sumOf(offered.map(([, , num]) => num)),
      given: inCups(isOfColor, openingStage(Feature.MagicalReform)),
    };
  });
  const book = {
    what: 'pages for the handbook',
    need: sumOf(pages.map(([, , num]) => num)),
    given: inCups(([, code]) => code === page),
  };
  return [book, ...offerings]
    .filter(({ need, given }) => given < need)
    .map(({ what, need, given }) => `all cups hold ${given} ${what}, while ${need} are needed`);
}

/** A largest tank with more room than the number of fish that may stay. One place always stays free. */
function crowdedTank(): string[] {
  const places = constNumber('FishingFishMaxNum') - 1;
  const room = Math.max(
    ...FishingBoxUpgradeLO.store.getValues().map(({ fishCfg }) => sumOf([...fishCfg].map(([, num]) => num))),
  );
  return places < room ? [`a tank has room for ${room} fish, but only ${places} may stay`] : [];
}

function shortOfPoints(): string[] {
  const tasks = TaskLO.store.getValues();
  const tasksOf = (kind: TaskType) => tasks.filter(({ type }) => type === kind);
  const top = (boxes: Iterable<{ progress: number }>) =>
    Math.max(...[...boxes].map(({ progress }) => progress));
  // The last level needs no points, as there is no next one.
  const steps = SecondAchievementLevelLO.store.getValues().slice(0, -1);
  // Tasks, the place of the points among their rewards as the screens expect it, kind of points, and points needed.
  const needs = [
    [tasksOf(TaskType.Daily), 0, Experience.EExpTypeDailyTask, top(DailyTaskBoxRewardLO.store)],
    [tasksOf(TaskType.Week), 0, Experience.EExpTypeWeekTask, top(WeekTaskBoxRewardLO.store)],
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

/** Stages that give less of something than an earlier one. Those that give none of it are fine. */
function fallingIncome(): string[] {
  const highest = new Map<string, number>();
  return HangUpLO.store.getValues().flatMap(({ id, passRewards }) =>
    amountsOf(passRewards).flatMap(([type, code, num]: Triple) => {
      const key = `${type}_${code}`;
      const before = highest.get(key) ?? 0;
      highest.set(key, Math.max(before, num));
      return num < before ? [`stage ${id} gives ${num} of ${key}, after ${before}`] : [];
    }),
  );
}
