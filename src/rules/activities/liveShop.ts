import { activityRule } from './activityRule';
import { any, columns, gifts, list, maybe, type Read, type Reader, record, text, whole } from './reading';

/** Reads a single number as a list, too. */
const numbers: Reader<readonly number[]> = (value) =>
  typeof value === 'number' ? [value] : list(whole)(value);
/** The full price, in ten-thousandths. */
const FULL_PRICE = 10_000;
const ratioOf: Reader<number> = (value) => maybe(value) ?? FULL_PRICE;

const goods = columns(
  { code: whole },
  { price: gifts },
  { gifts },
  any,
  { most: whole } /* maximum number of purchases */,
  { words: numbers } /* texts about it: places in `texts`, from 1 */,
  { ratio: ratioOf } /* of its usual price, in ten-thousandths */,
  { quality: whole } /* 1: something special */,
);
const slot = columns({ grid: whole } /* its place */, { pool: whole }, { round: whole });
const present = columns(
  { round: whole } /* the round that it starts */,
  { price: gifts },
  { things: gifts } /* these pay for it, too */,
);

const config = columns(
  { shop: columns({ slots: list(slot) }, any, { presents: list(present) }) },
  any,
  { texts: list(text) },
  { pools: list(columns({ pool: whole }, { goods: list(goods) })) },
);
const data = record({
  refreshId: whole /* round */,
  refreshTimes: whole /* free refreshes left */,
  buyRecords: list(record({ grid: whole /* place */, id: whole /* goods */, num: whole /* bought */ })),
  playerBuyRecords: list(columns({ name: text }, { gifts })),
  baseInfos: list(any),
});

export type LivePresent = Read<typeof present>;

/** A shop in a live stream. A present for the host brings new goods. */
export const liveShop = activityRule(config, data);

/** The goods for sale now, in their order. */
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
