import { activityRule } from './activityRule';
import { any, columns, gifts, list, maybe, type Read, type Reader, record, text, whole } from './reading';

/** One number, or a list of them. */
const numbers: Reader<readonly number[]> = (value) =>
  typeof value === 'number' ? [value] : list(whole)(value);
/** Without one there is no discount. */
const NO_DISCOUNT = 10_000;
const ratioOf: Reader<number> = (value) => maybe(value) ?? NO_DISCOUNT;

const goods = columns(
  { code: whole },
  { price: gifts },
  { gifts },
  any,
  { most: whole } /* how often */,
  { words: numbers } /* what is said of it: places in `texts`, from 1 */,
  { ratio: ratioOf } /* of its usual price, in ten-thousandths */,
  { quality: whole } /* 1: something special */,
);
const slot = columns({ grid: whole } /* its place */, { pool: whole }, { round: whole });
const present = columns(
  { round: whole } /* that it brings */,
  { price: gifts },
  { things: gifts } /* one of them is as good as the price */,
);

const config = columns(
  { shop: columns({ slots: list(slot) }, any, { presents: list(present) }) },
  any,
  { texts: list(text) },
  { pools: list(columns({ pool: whole }, { goods: list(goods) })) },
);
const data = record({
  refreshId: whole /* round */,
  refreshTimes: whole /* free ones that are left */,
  buyRecords: list(record({ grid: whole /* place */, id: whole /* goods */, num: whole /* bought */ })),
  playerBuyRecords: list(columns({ name: text }, { gifts })),
  baseInfos: list(any),
});

export type LivePresent = Read<typeof present>;

/** A shop on a live stream. A present for its host brings other goods. */
export const liveShop = activityRule(config, data);

/** What is for sale now, in its order. */
export function liveGoods(
  { shop: { slots }, pools }: Read<typeof config>,
  { refreshId, buyRecords }: Read<typeof data>,
) {
  return slots.flatMap(({ grid, pool, round }) => {
    const record = round === refreshId ? buyRecords.findLast((one) => one.grid === grid) : undefined;
    const rows = pools.findLast((one) => one.pool === pool)?.goods;
    const row = record && rows?.find(({ code }) => code === record.id);
    if (!row) return [];
    const { code: id, price: cost, gifts: reward, most, words, ratio, quality } = row;
    return [
      {
        grid,
        id,
        cost,
        reward,
        limit: most - record.num,
        words,
        discount: Math.floor(ratio / 1000),
        quality,
      },
    ];
  });
}

export type LiveGoods = ReturnType<typeof liveGoods>[number];
