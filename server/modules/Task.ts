import { SecondAchievementLevelLO } from '#config/table/tasks';
import * as TaskProto from '#proxy/proto/TaskProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { demand } from '../ErrorCode';
import { adventureOf } from '../game/adventure/state';
import { type Amount, amountsOf, give, sums } from '../game/entities';
import { handlers } from '../game/handlers';
import { heroesOf } from '../game/heroes/state';
import type { Player } from '../game/Player';
import { atLogin, Telling } from '../game/player/loginInfo';
import { deeds, onDeed, setDeed } from '../game/tasks/deeds';
import {
  achievementLevel,
  boxesOf,
  canClaim,
  claim,
  claimsOf,
  KINDS,
  recordOf,
  replaceTask,
  scoreOf,
  tasksOf,
} from '../game/tasks/taskBook';

/** Players who have got their list of tasks. Changes are only sent to them; others get the list at their login. */
const informed = new WeakSet<Player>();

const records = (player: Player, kind: TaskType) =>
  tasksOf(player, kind).map((row) => recordOf(player, kind, row));

const boxes = (player: Player, kind: TaskType) => ({
  exp: scoreOf(player, kind),
  boxTargeted: claimsOf(player, kind).boxes,
});

const achievements = (player: Player) => ({
  ...achievementLevel(player),
  levelTargeted: claimsOf(player, TaskType.SecondAchievement).boxes,
});

function allTasks(player: Player) {
  informed.add(player);
  const tasks = Object.fromEntries(KINDS.map((kind) => [kind, { tasks: records(player, kind) }]));
  const [dailyTask, weekTask] = [boxes(player, TaskType.Daily), boxes(player, TaskType.Week)];
  return { tasks, dailyTask, weekTask, secondAchievementTask: achievements(player) };
}

/** Pushes the score after a claim, whose reply doesn't contain it. */
function tellScore(player: Player, kind: TaskType): void {
  if (kind === TaskType.SecondAchievement) {
    const secondAchievementTask = achievements(player);
    player.push(new TaskProto.SecondAchievementTaskP_Task_S2C(), { secondAchievementTask });
  } else if (kind === TaskType.Daily) {
    player.push(new TaskProto.DailyTaskP_Task_S2C(), { dailyTask: boxes(player, kind), type: kind });
  } else if (kind === TaskType.Week) {
    player.push(new TaskProto.WeekTaskP_Task_S2C(), { weekTask: boxes(player, kind), type: kind });
  }
}

/** Opens the boxes for the given scores, or none if one is refused. */
function openBoxes(player: Player, kind: TaskType, scores: Iterable<number>) {
  const opened = claimsOf(player, kind).boxes;
  const wanted = [...new Set(scores)];
  const score = scoreOf(player, kind);
  const content = wanted.flatMap((at): Amount[] => {
    const row = boxesOf(kind).find(({ progress }) => progress === at);
    demand(row && score >= at && !opened.includes(at));
    return amountsOf(row.rewards);
  });
  demand(wanted.length);
  opened.push(...wanted);
  return give(player, sums(content));
}

/** Sets the progress that players who start with everything have made without deeds. */
function catchUp(player: Player): void {
  const levels = heroesOf(player).heroes.map(({ level }) => level);
  for (const [deed, value] of [
    [TaskDeed.HangUpSystemSection, adventureOf(player).record],
    [TaskDeed.HeroMaxUpGrade, Math.max(0, ...levels)],
  ] as const)
    if (deeds(player, deed) < value) setDeed(player, deed, value);
}

atLogin((player) => {
  if (player.world.isRich) catchUp(player);
  return { taskInfo: allTasks(player) };
}, Telling.AfterGifts);

onDeed((player, deed) => {
  if (!informed.has(player)) return;
  const tasks = KINDS.flatMap((kind) =>
    tasksOf(player, kind)
      .filter(({ subType }) => subType === deed)
      .map((row) => recordOf(player, kind, row)),
  ).filter(({ isTarget }) => !isTarget);
  if (tasks.length) player.push(new TaskProto.TaskP_Task_S2C(), { tasks });
});

export default handlers(TaskProto, {
  GetTaskModuleInfo: allTasks,
  GetTaskInfo: (player, { type }) => ({ tasks: records(player, type) }),

  GetTaskReward(player, { type, code }) {
    const row = tasksOf(player, type).find((row) => row.code === code);
    const clientReward = give(player, claim(player, type, row));
    tellScore(player, type);
    // A claimed achievement is replaced by the next of its kind.
    const next = tasksOf(player, type).find(({ subType, code: other }) =>
      type === TaskType.SecondAchievement ? subType === row?.subType : other === code,
    );
    return { clientReward, tasks: next ? [recordOf(player, type, next)] : [] };
  },

  GetTaskAllReward(player, { type }) {
    demand(type === TaskType.Daily || type === TaskType.Week);
    const ready = tasksOf(player, type).filter((row) => canClaim(player, type, row));
    demand(ready.length);
    const clientReward = give(player, sums(ready.flatMap((row) => claim(player, type, row))));
    tellScore(player, type);
    return { clientReward, tasks: ready.map((row) => recordOf(player, type, row)) };
  },

  ReplaceFishTask(player, { code }) {
    replaceTask(player, TaskType.FishingDaily, code);
    return {};
  },

  GetSecondAchievementTask: (player) => ({ secondAchievementTask: achievements(player) }),

  GetSecondAchievementLevelReward(player, { level }) {
    const { boxes: taken } = claimsOf(player, TaskType.SecondAchievement);
    const row = SecondAchievementLevelLO.get(level);
    demand(row && level <= achievementLevel(player).level && !taken.includes(level));
    taken.push(level);
    return {
      clientReward: give(player, amountsOf(row.rewards)),
      secondAchievementTask: achievements(player),
    };
  },

  GetDailyTask: (player) => ({ dailyTask: boxes(player, TaskType.Daily) }),
  GetWeekTask: (player) => ({ weekTask: boxes(player, TaskType.Week) }),

  ReceieveDailyTaskBoxReward(player, { pros }) {
    const clientReward = openBoxes(player, TaskType.Daily, pros);
    return { clientReward, dailyTask: boxes(player, TaskType.Daily) };
  },

  ReceieveWeekTaskBoxReward(player, { pros }) {
    const clientReward = openBoxes(player, TaskType.Week, pros);
    return { clientReward, weekTask: boxes(player, TaskType.Week) };
  },
});
