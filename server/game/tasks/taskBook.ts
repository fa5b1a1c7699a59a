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
import { own as adventureOf } from '../adventure/state';
import { dayOf, goesOn, weekOf } from '../days';
import { countDeed, deeds, deedsBefore, type Span } from '../deeds';
import { type Amount, amountsOf, sums } from '../entities';
import type { Player } from '../Player';
import { part } from '../part';
import { own as towerOf } from '../tower/state';
import { asTimePasses, sendMail } from '../world/index';

export type TaskRow = TaskLO | SecondAchievementTaskLO;

export interface Book {
  readonly span: Span;
  /** What its tasks bring besides their rewards, if there are boxes for it. */
  readonly points?: Experience;
  /** Another number begins a new page. */
  readonly page: (now: number) => number;
  /** Those that stand open for him, of all rows of the kind, or stood open on a page that is over. */
  readonly choose?: (player: Player, rows: readonly TaskLO[], over?: Claims) => readonly TaskLO[];
  /** How far he is, or was, where that is more than a count of deeds. */
  readonly progress?: (player: Player, row: TaskRow, over?: Claims) => number;
  /** They lead to a next level, which the feature gives: nobody claims them. */
  readonly areGates?: boolean;
  /** Puts another task in the place of one, where the player may ask for that. */
  readonly replace?: (player: Player, code: number) => void;
}

/** The lists of tasks that the server keeps. */
const books: Partial<Record<TaskType, Book>> = {
  [TaskType.Daily]: { span: 'today', points: Experience.EExpTypeDailyTask, page: dayOf, choose: whatIsOpen },
  [TaskType.Week]: {
    span: 'thisWeek',
    points: Experience.EExpTypeWeekTask,
    page: weekOf,
    choose: whatIsOpen,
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

/** What has been claimed. */
interface Claims {
  page: number;
  readonly tasks: number[];
  /** The scores of opened boxes, or the levels whose reward was taken. */
  readonly boxes: number[];
  /** The best stage when the page began, and whether the tower had no floor left: the list stays the same until the next. */
  readonly stage?: number;
  readonly isTowerOver?: boolean;
}

const own = part('Task', () => ({ claims: {} as Partial<Record<TaskType, Claims>> }));

/** Whether its tasks are over some day. */
const isTimed = (kind: TaskType) => bookOf(kind).span !== 'ever';

function bookOf(kind: TaskType): Book {
  const book = books[kind];
  demand(book);
  return book;
}

/** He would rather do something else. What comes instead is told by the feature. */
export function replaceTask(player: Player, kind: TaskType, code: number): void {
  const { replace } = bookOf(kind);
  demand(replace);
  replace(player, code);
}

export function claimsOf(player: Player, kind: TaskType): Claims {
  const { claims } = own(player);
  const page = bookOf(kind).page(player.world.now);
  const kept = claims[kind];
  if (kept && goesOn(kept, 'page', page)) return kept;
  const isTowerOver = !ChampionLO.get(towerOf(player).id);
  const fresh: Claims = { page, tasks: [], boxes: [], stage: adventureOf(player).record, isTowerOver };
  claims[kind] = fresh;
  if (kept && isTimed(kind)) sendLeft(player, kind, kept);
  return fresh;
}

/** The boxes of a day or a week, and the score that opens each. */
export const boxesOf = (kind: TaskType) =>
  kind === TaskType.Daily
    ? [...DailyTaskBoxRewardLO.store]
    : kind === TaskType.Week
      ? [...WeekTaskBoxRewardLO.store]
      : [];

/** The page is over: what he has done and not claimed, and the boxes that he has earned and not opened, follow him. */
function sendLeft(player: Player, kind: TaskType, over: Claims): void {
  const done = tasksOf(player, kind, over).filter((row) => canClaim(player, kind, row, over));
  const amounts = done.flatMap((row) => claim(player, kind, row, over));
  const score = pointsOf(kind, over.tasks);
  const due = boxesOf(kind).filter(({ progress }) => progress <= score && !over.boxes.includes(progress));
  amounts.push(...due.flatMap(({ rewards }) => amountsOf(rewards)));
  if (amounts.length) sendMail(player, MailType.EMailTypeDailyTaskExpReward, sums(amounts));
}

asTimePasses((player) => {
  const { claims } = own(player);
  // A newcomer's first page begins when he looks at it.
  for (const kind of KINDS) if (isTimed(kind) && claims[kind]) claimsOf(player, kind);
});

/** What hasn't opened yet, or is over, asks for nothing: something else that can be done takes its place. */
function whatIsOpen(player: Player, rows: readonly TaskLO[], over?: Claims): TaskLO[] {
  const { stage = 0, isTowerOver } = over ?? claimsOf(player, (rows[0]?.type ?? 0) as TaskType);
  // Nobody sees his tasks before that.
  const best = Math.max(stage, openingStage(Feature.Task));
  const isOpen = ({ jumpModule, subType }: TaskLO) =>
    openingStage(jumpModule) <= best && !(isTowerOver && subType === TaskDeed.ChampionTimes);
  const others = rows.filter((row) => !row.isInit && isOpen(row));
  return rows.filter(({ isInit }) => isInit).flatMap((row) => (isOpen(row) ? row : others.splice(0, 1)));
}

/** Of the achievements that ask for the same, only the next one stands open; at last the last. */
function standing(rows: readonly TaskRow[], claimed: readonly number[]): TaskRow[] {
  return [...new Set(rows.map(({ subType }) => subType))].flatMap((deed) => {
    const chain = rows.filter(({ subType }) => subType === deed);
    return chain.find(({ code }) => !claimed.includes(code)) ?? chain.slice(-1);
  });
}

export function tasksOf(player: Player, kind: TaskType, over?: Claims): TaskRow[] {
  const book = books[kind];
  if (!book) return [];
  if (kind !== TaskType.SecondAchievement) {
    const rows = TaskLO.store.getValues().filter(({ type }) => type === kind);
    return rows.length && book.choose ? [...book.choose(player, rows, over)] : rows;
  }
  return standing(SecondAchievementTaskLO.store.getValues(), claimsOf(player, kind).tasks);
}

function progress(player: Player, kind: TaskType, row: TaskRow, over?: Claims): number {
  const { span, ...book } = bookOf(kind);
  const count = () =>
    over && span !== 'ever'
      ? deedsBefore(player, row.subType, span, over.page)
      : deeds(player, row.subType, span);
  return book.progress?.(player, row, over) ?? count();
}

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

/** Notes a task as claimed; answers what it brings besides its points, which the score tells. */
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

/** The points of all that has been claimed. */
export const scoreOf = (player: Player, kind: TaskType): number =>
  pointsOf(kind, claimsOf(player, kind).tasks);

/** The level that the points of the achievements have reached, and those left over. */
export function achievementLevel(player: Player): { level: number; exp: number } {
  let [level, exp] = [1, scoreOf(player, TaskType.SecondAchievement)];
  for (;;) {
    const need = SecondAchievementLevelLO.get(level)?.exp ?? 0;
    if (exp < need || !SecondAchievementLevelLO.get(level + 1)) return { level, exp };
    exp -= need;
    level++;
  }
}
