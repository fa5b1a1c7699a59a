import { FishingExpLO, FishLO } from '#config/table/fishing';
import { TaskLO } from '#config/table/tasks';
import { GearAttr } from '#proxy/proto/FishingProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { readJson } from '#runtime/readJson';
import { type Angler, type Catch, isRubbish, pieceOf, stepOf, valuesOf } from './angler';

/** 100 % in ten-thousandths. */
const WHOLE = 10_000;
/** Experience factor for the first catch of a kind. */
const FIRST_CATCH_FACTOR = 3;

/** The handbook's entry for a kind, including a catch that isn't counted yet. */
export function historyWith({ history }: Angler, { code, size }: Catch): { num: number; maxSize: number } {
  const { num, maxSize } = history[code] ?? { num: 0, maxSize: 0 };
  return { num: num + 1, maxSize: Math.max(maxSize, size) };
}

/** Counts a sold or kept catch for the handbook, experience, orders and records. */
export function countCatch(angler: Angler, fish: Catch): void {
  const { code, isNewHandBook } = fish;
  const row = FishLO.get(code);
  angler.history[code] = historyWith(angler, fish);
  angler.fish = undefined;
  const [worth = 0] = (row?.fishExp ?? []) as readonly number[];
  const mastery = WHOLE + (valuesOf(angler)[GearAttr.Master] ?? 0);
  // Most fish bring a few points only, so that rounding each would swallow what tackle adds.
  const gained = angler.restExp + worth * mastery * (isNewHandBook ? FIRST_CATCH_FACTOR : 1);
  angler.exp += Math.floor(gained / WHOLE);
  angler.restExp = gained % WHOLE;
  rise(angler);
  if (isRubbish(code)) return;
  angler.landed++;
  for (const order of angler.orders) if (wants(order.code, fish)) order.caught++;
  for (const gear of Object.keys(angler.gear).map(Number)) {
    const piece = pieceOf(angler, gear);
    const record = TaskLO.get(stepOf(gear, piece.level)?.unlockTask ?? 0)?.target;
    if (record && record[1] === row?.type && fish.size >= record[2]) piece.hasRecord = true;
  }
}

function wants(order: number, { code }: Catch): boolean {
  const { subType, target } = TaskLO.get(order) ?? {};
  return target?.[1] === (subType === TaskDeed.FishingCodeOrder ? code : FishLO.get(code)?.type);
}

/** Codes of the breakthrough tasks of a level; empty where it needs none. */
export const tasksAt = (level: number): readonly number[] =>
  readJson(FishingExpLO.get(level)?.taskList ?? '');

/** Raises the level while there is enough experience, up to the next breakthrough. */
function rise(angler: Angler): void {
  while (isFull(angler) && !tasksAt(angler.level).length) next(angler);
}

function isFull({ level, exp }: Angler): boolean {
  const need = FishingExpLO.get(level)?.exp ?? 0;
  return need > 0 && exp >= need;
}

function next(angler: Angler): void {
  angler.exp -= FishingExpLO.get(angler.level)?.exp ?? 0;
  angler.level++;
}

/** The level of the next breakthrough, if there is one. */
export const nextGate = ({ level }: Angler): number | undefined =>
  FishingExpLO.store.getValues().find((row) => row.level >= level && tasksAt(row.level).length)?.level;

/** Progress of a task of the next breakthrough. */
export const progressOf = ({ landed, coins }: Angler, deed: TaskDeed): number =>
  deed === TaskDeed.SucceedFish ? landed : coins;

export function canBreakThrough(angler: Angler): boolean {
  const tasks = tasksAt(angler.level).map((code) => TaskLO.get(code));
  return (
    isFull(angler) &&
    tasks.length > 0 &&
    tasks.every((task) => task && progressOf(angler, task.subType) >= (task.target?.[0] ?? 0))
  );
}

export function breakThrough(angler: Angler): void {
  Object.assign(angler, { landed: 0, coins: 0 });
  next(angler);
  rise(angler);
}
