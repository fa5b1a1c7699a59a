import { activityRule } from './activityRule';
import { any, gifts, list, maybe, type Read, type Reader, record, row, text, whole } from './reading';

/** One number, or a list of them. */
const numbers: Reader<readonly number[]> = (value) =>
  typeof value === 'number' ? [value] : list(whole)(value);
/** Without one there is no discount. */
const NO_DISCOUNT = 10_000;

const goods = row(
  whole /* goods */,
  gifts /* its price */,
  gifts,
  any,
  whole /* how often */,
  numbers /* what is said of it: places in the list of words, from 1 */,
  (value: unknown) => maybe(value) ?? NO_DISCOUNT /* share of its usual price, in ten-thousandths */,
  whole /* 1: something special */,
);
const slot = row(whole /* place */, whole /* pool */, whole /* round */);
const present = row(
  whole /* the round that it brings */,
  gifts /* its price */,
  gifts /* or one of these things */,
);

const config = row(
  row(list(slot), any, list(present)),
  any,
  list(text),
  list(row(whole /* pool */, list(goods))),
);
const data = record({
  refreshId: whole /* round */,
  refreshTimes: whole /* free ones that are left */,
  buyRecords: list(record({ grid: whole /* place */, id: whole /* goods */, num: whole /* bought */ })),
  playerBuyRecords: list(row(text /* who */, gifts)),
  baseInfos: list(any),
});

export type LivePresent = Read<typeof present>;

/** A shop on a live stream. A present for its host brings other goods. */
export const liveShop = activityRule(config, data);

/** What is for sale now, in its order. */
export function liveGoods(
  [[slots], , , pools]: Read<typeof config>,
  { refreshId, buyRecords }: Read<typeof data>,
) {
  return slots.flatMap(([grid, pool, round]) => {
    const record = round === refreshId ? buyRecords.findLast((one) => one.grid === grid) : undefined;
    const rows = pools.findLast(([key]) => key === pool)?.[1];
    const row = record && rows?.find(([id]) => id === record.id);
    if (!row) return [];
    const [id, cost, reward, , most, words, share, quality] = row;
    return [
      {
        grid,
        id,
        cost,
        reward,
        limit: most - record.num,
        words,
        discount: Math.floor(share / 1000),
        quality,
      },
    ];
  });
}

export type LiveGoods = ReturnType<typeof liveGoods>[number];
