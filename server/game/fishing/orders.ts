import { TaskLO } from '#config/table/tasks';
import { TaskDeed, TaskType } from '#proxy/proto/TaskProto';
import { pickAny, pickWeighted } from '#rules/draw/pick';
import { dayOf, renew } from '../days';
import { type Angler, kindsOf, type Order } from './angler';

const DAILY_ORDERS = 3;
/** Probability weights of orders with one to four stars. */
const starWeights = [40, 35, 18, 7];

/** Today's orders, drawn at the first call of the day. */
export function ordersOf(angler: Angler, now: number, random: () => number): readonly Order[] {
  if (renew(angler, 'day', dayOf(now), { orders: [], oldOrders: angler.orders })) {
    for (let i = 0; i < DAILY_ORDERS; i++) angler.orders = [...angler.orders, newOrder(angler, random)];
  }
  return angler.orders;
}

/** Replaces an order by another one. */
export function changeOrder(angler: Angler, code: number, random: () => number): void {
  const order = newOrder(angler, random);
  angler.orders = angler.orders.map((old) => (old.code === code ? order : old));
}

/** Key for the fish type or kind that an order asks for. */
const wishOf = ({ subType, target }: TaskLO) => `${subType} ${target?.[1]}`;

/** Draws an order for fish of the angler's ground that no other order asks for. */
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
  // All orders with this number of stars may be taken.
  const choice = fitting.length ? fitting : rows;
  const { code } = pickAny(choice, random());
  return { code, caught: 0 };
}
