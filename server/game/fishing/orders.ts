import { TaskLO } from '#config/table/tasks';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { dayOf } from '../days';
import { type Angler, kindsOf, type Order } from './angler';
import { choose } from './casting';

const A_DAY = 3;
/** How many of a hundred have one star, two, three and four. */
const starWeights = [40, 35, 18, 7];

/** The orders of the day. */
export function ordersOf(angler: Angler, now: number, random: () => number): readonly Order[] {
  if (angler.day !== dayOf(now)) {
    angler.day = dayOf(now);
    angler.orders = [];
    for (let i = 0; i < A_DAY; i++) angler.orders = [...angler.orders, newOrder(angler, random)];
  }
  return angler.orders;
}

/** Somebody else wants something else. */
export function changeOrder(angler: Angler, code: number, random: () => number): void {
  const order = newOrder(angler, random);
  angler.orders = angler.orders.map((old) => (old.code === code ? order : old));
}

/** One that he doesn't have, for fish that he finds where he is. */
function newOrder({ ground, orders }: Angler, random: () => number): Order {
  const kinds = kindsOf(ground);
  const rows = TaskLO.store
    .getValues()
    .filter(
      ({ type, code, subType, target }) =>
        type === TaskType.FishingDaily &&
        !orders.some((order) => order.code === code) &&
        (subType !== TaskDeed.FishingCodeOrder || kinds.includes(target?.[1] ?? 0)),
    );
  const stars = choose(
    starWeights.map((weight, i) => [i + 1, weight]),
    random,
  );
  const fitting = rows.filter(({ level }) => level === stars);
  // All that are as hard may be his already.
  const choice = fitting.length ? fitting : rows;
  const { code } = choice[Math.floor(random() * choice.length)];
  return { code, caught: 0 };
}
