import { TaskLO } from '#config/table/tasks';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { dayOf, renew } from '../days';
import { type Angler, kindsOf, type Order } from './angler';

const A_DAY = 3;
/** How many of a hundred have one star, two, three and four. */
const starWeights = [40, 35, 18, 7];

/** The orders of the day. */
export function ordersOf(angler: Angler, now: number, random: () => number): readonly Order[] {
  if (renew(angler, 'day', dayOf(now), { orders: [], oldOrders: angler.orders })) {
    for (let i = 0; i < A_DAY; i++) angler.orders = [...angler.orders, newOrder(angler, random)];
  }
  return angler.orders;
}

/** Somebody else wants something else. */
export function changeOrder(angler: Angler, code: number, random: () => number): void {
  const order = newOrder(angler, random);
  angler.orders = angler.orders.map((old) => (old.code === code ? order : old));
}

/** What an order wants: fish of a type, or a kind. */
const wishOf = ({ subType, target }: TaskLO) => `${subType} ${target?.[1]}`;

/** One that wants other fish than those he has, which he finds where he is. */
function newOrder({ ground, orders }: Angler, random: () => number): Order {
  const kinds = kindsOf(ground);
  const wishes = new Set(
    orders.flatMap(({ code }) => {
      const row = TaskLO.get(code);
      return row ? wishOf(row) : [];
    }),
  );
  const rows = TaskLO.store
    .getValues()
    .filter(
      (row) =>
        row.type === TaskType.FishingDaily &&
        !wishes.has(wishOf(row)) &&
        (row.subType !== TaskDeed.FishingCodeOrder || kinds.includes(row.target?.[1] ?? 0)),
    );
  const stars = pickWeighted([1, 2, 3, 4], (star) => starWeights[star - 1], random());
  const fitting = rows.filter(({ level }) => level === stars);
  // All that are as hard may be his already.
  const choice = fitting.length ? fitting : rows;
  const { code } = pickAny(choice, random());
  return { code, caught: 0 };
}
