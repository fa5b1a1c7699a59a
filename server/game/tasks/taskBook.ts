import { ChampionLO } from '#config/table/dungeons';
import {
  DailyTaskBoxRewardLO,
  SecondAchievementLevelLO,
  SecondAchievementTaskLO,
  TaskLO,
  WeekTaskBoxRewardLO,
} from '#config/table/tasks';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { openingStage } from '#rules/growth/openings';
import { isTaskDone } from '#rules/growth/tasks';
import { demand } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { dayOf, isCurrent, weekOf } from '../days';
import { type Amount, amountsOf } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { towerOf } from '../tower/state';
import { asTimePasses, sendGifts } from '../world/index';
import { countDeed, deeds, deedsBefore, type Span } from './deeds';

type TaskRow = TaskLO | SecondAchievementTaskLO;

/** How the tasks of one type work. */
interface Book {
  /** The span of time whose deeds count. */
  readonly span: Span;
  /** Points that tasks bring besides their rewards, and that open boxes. */
  readonly points?: Experience;
  /** Number of the current page. A new number resets the tasks. */
  readonly page: (now: number) => number;
  /** The player's tasks among all rows of the type; with `over`, those from that past page. */
  readonly choose?: (player: Player, rows: readonly TaskLO[], over?: Claims) => readonly TaskLO[];
  /** A task's progress, where it isn't the count of deeds; with `over`, that on a past page. */
  readonly progress?: (player: Player, row: TaskRow, over?: Claims) => number;
  /** The tasks are conditions for a next level. They have no rewards to claim. */
  readonly areGates?: boolean;
  /** Replaces a task at the player's request. */
  readonly replace?: (player: Player, code: number) => void;
}

/** Task types by kind. Features add theirs with `addTasks`. */
const books: Partial<Record<TaskType, Book>> = {
  [TaskType.Daily]: { span: 'today', points: Experience.EExpTypeDailyTask, page: dayOf, choose: openTasks },
  [TaskType.Week]: {
    span: 'thisWeek',
    points: Experience.EExpTypeWeekTask,
    page: weekOf,
    choose: openTasks,
  },
  [TaskType.SecondAchievement]: { span: 'ever', points: Experience.EExpTypeSecondAchievement, page: () => 0 },
};

export const KINDS: TaskType[] = [TaskType.Daily, TaskType.Week, TaskType.SecondAchievement];

/**
 * Adds the tasks of a feature, the rows of `TaskLO` of this kind:
 * `addTasks(TaskType.FishingDaily, { span: 'today', page: dayOf });`
 */
export function addTasks(kind: TaskType, book: Book): void {
  books[kind] = book;
  if (!KINDS.includes(kind)) KINDS.push(kind);
}

/** Claimed rewards of a page. */
interface Claims {
  page: number;
  readonly tasks: number[];
  /** Scores of opened boxes, or levels whose reward was claimed. */
  readonly boxes: number[];
  /** The best stage when the page began. It decides on the tasks, so that they stay the same until the next page. */
  readonly stage?: number;
  /** Whether the player had beaten the whole tower when the page began. */
  readonly isTowerOver?: boolean;
}

const own = part('Task', () => ({ claims: {} as Partial<Record<TaskType, Claims>> }));

/** Whether the tasks are reset each day or week. */
const isTimed = (kind: TaskType) => bookOf(kind).span !== 'ever';

function bookOf(kind: TaskType): Book {
  const book = books[kind];
  demand(book);
  return book;
}

/** Replaces a task at the player's request. The feature pushes the new one. */
export function replaceTask(player: Player, kind: TaskType, code: number): void {
  const { replace } = bookOf(kind);
  demand(replace);
  replace(player, code);
}

/** Claims of the current page. Starts a new page when it is due, and mails what is left of the last one. */
export function claimsOf(player: Player, kind: TaskType): Claims {
  const { claims } = own(player);
  const page = bookOf(kind).page(player.world.now);
  const last = claims[kind];
  if (last && isCurrent(last, 'page', page)) return last;
  const isTowerOver = !ChampionLO.get(towerOf(player).id);
  const current: Claims = { page, tasks: [], boxes: [], stage: adventureOf(player).record, isTowerOver };
  claims[kind] = current;
  if (last && isTimed(kind)) sendLeft(player, kind, last);
  return current;
}

/** The daily or weekly boxes, with the scores that open them. */
export const boxesOf = (kind: TaskType) =>
  kind === TaskType.Daily
    ? [...DailyTaskBoxRewardLO.store]
    : kind === TaskType.Week
      ? [...WeekTaskBoxRewardLO.store]
      : [];

/** Mails the unclaimed rewards of a past page, for finished tasks and earned boxes. */
function sendLeft(player: Player, kind: TaskType, over: Claims): void {
  const done = tasksOf(player, kind, over).filter((row) => canClaim(player, kind, row, over));
  const amounts = done.flatMap((row) => claim(player, kind, row, over));
  const score = pointsOf(kind, over.tasks);
  const due = boxesOf(kind).filter(({ progress }) => progress <= score && !over.boxes.includes(progress));
  amounts.push(...due.flatMap(({ rewards }) => amountsOf(rewards)));
  sendGifts(player, MailType.EMailTypeDailyTaskExpReward, amounts);
}

/** Starts the new pages that are due. The first page begins when the player opens the tasks. */
export function turnPages(player: Player): void {
  const { claims } = own(player);
  for (const kind of KINDS) if (isTimed(kind) && claims[kind]) claimsOf(player, kind);
}
asTimePasses(turnPages);

/** The player's tasks of a day or week. Those for closed features are replaced by other ones. */
function openTasks(player: Player, rows: readonly TaskLO[], over?: Claims): TaskLO[] {
  const { stage = 0, isTowerOver } = over ?? claimsOf(player, (rows[0]?.type ?? 0) as TaskType);
  // At least the stage that opens the tasks: they may have been read before it.
  const best = Math.max(stage, openingStage(Feature.Task));
  const isOpen = ({ jumpModule, subType }: TaskLO) =>
    openingStage(jumpModule) <= best && !(isTowerOver && subType === TaskDeed.ChampionTimes);
  const others = rows.filter((row) => !row.isInit && isOpen(row));
  return rows.filter(({ isInit }) => isInit).flatMap((row) => (isOpen(row) ? row : others.splice(0, 1)));
}

/** The next achievement of each kind of deed or, when all are claimed, the last one. */
function nextAchievements(rows: readonly TaskRow[], claimed: readonly number[]): TaskRow[] {
  return [...new Set(rows.map(({ subType }) => subType))].flatMap((deed) => {
    const chain = rows.filter(({ subType }) => subType === deed);
    return chain.find(({ code }) => !claimed.includes(code)) ?? chain.slice(-1);
  });
}

/** The player's tasks of a type, or those from a past page. */
export function tasksOf(player: Player, kind: TaskType, over?: Claims): TaskRow[] {
  const book = books[kind];
  if (!book) return [];
  if (kind !== TaskType.SecondAchievement) {
    const rows = TaskLO.store.getValues().filter(({ type }) => type === kind);
    return rows.length && book.choose ? [...book.choose(player, rows, over)] : rows;
  }
  return nextAchievements(SecondAchievementTaskLO.store.getValues(), claimsOf(player, kind).tasks);
}

function progress(player: Player, kind: TaskType, row: TaskRow, over?: Claims): number {
  const { span, ...book } = bookOf(kind);
  const count = () =>
    over && span !== 'ever'
      ? deedsBefore(player, row.subType, span, over.page)
      : deeds(player, row.subType, span);
  return book.progress?.(player, row, over) ?? count();
}

/** The message about a task. */
export function recordOf(player: Player, kind: TaskType, row: TaskRow) {
  const isTarget = claimsOf(player, kind).tasks.includes(row.code);
  return { code: row.code, key: progress(player, kind, row), isTarget };
}

export function canClaim(player: Player, kind: TaskType, row: TaskRow, over?: Claims): boolean {
  const { tasks } = over ?? claimsOf(player, kind);
  if (bookOf(kind).areGates || tasks.includes(row.code)) return false;
  return isTaskDone(row.subType, progress(player, kind, row, over), row.target?.[0] ?? 0);
}

const isPoint = (kind: TaskType, [type, code]: Amount) =>
  type === EntityType.EEntityTypeExp && code === bookOf(kind).points;

/** Marks a task as claimed. Returns its reward without the points, which the score includes. */
export function claim(player: Player, kind: TaskType, row: TaskRow | undefined, over?: Claims): Amount[] {
  demand(row && canClaim(player, kind, row, over));
  (over ?? claimsOf(player, kind)).tasks.push(row.code);
  if (kind === TaskType.Daily) countDeed(player, TaskDeed.FinishBranchTask);
  return amountsOf(row.rewards).filter((amount) => !isPoint(kind, amount));
}

function pointsOf(kind: TaskType, tasks: readonly number[]): number {
  const rows = kind === TaskType.SecondAchievement ? SecondAchievementTaskLO : TaskLO;
  return tasks
    .flatMap((code) => amountsOf(rows.get(code)?.rewards))
    .reduce((sum, amount) => sum + (isPoint(kind, amount) ? amount[2] : 0), 0);
}

/** Total points of the claimed tasks. */
export const scoreOf = (player: Player, kind: TaskType): number =>
  pointsOf(kind, claimsOf(player, kind).tasks);

/** The player's achievement level, and the points beyond it. */
export function achievementLevel(player: Player): { level: number; exp: number } {
  let [level, exp] = [1, scoreOf(player, TaskType.SecondAchievement)];
  for (;;) {
    const need = SecondAchievementLevelLO.get(level)?.exp ?? 0;
    if (exp < need || !SecondAchievementLevelLO.get(level + 1)) return { level, exp };
    exp -= need;
    level++;
  }
}
