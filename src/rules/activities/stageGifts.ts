import { tryReadJson } from '#runtime/tryReadJson';
import { activityRule } from './activityRule';
import { any, gifts, list, type Read, type Reader, record, row, whole } from './reading';

/** What the player has passed. */
export enum ActView334GiftType {
  /** Nothing: it is there for a while. */
  TimeGift = 1,
  PassGift = 2,
  ValleyGuardBattleGift = 4,
  AbyssLabyrinthGift = 5,
}

const gift = row(
  whole /* gift */,
  whole /* goods */,
  whole /* stage, wave or floor */,
  gifts,
  whole /* so many percent of its price it is worth */,
);
const config = list(row(whole /* kind */, any, list(gift)));

const term = record({ giftType: whole, endDt: whole });
/** By the gifts' numbers. */
const terms: Reader<readonly (Read<typeof term> & { readonly code: number })[]> = (value) =>
  Object.entries((typeof value === 'string' ? tryReadJson<object>(value) : value) ?? {}).map(
    ([code, one]) => ({
      code: Number(code),
      ...term(one),
    }),
  );
const data = record({ targeted: list(whole), timeLimit: terms });

/** Gifts for a stage, a wave or a floor. Each is offered for a while, and sold once. */
export const stageGifts = activityRule(config, data);

/** Those that the player can buy now, each with its row. What the configuration doesn't know is left out. */
export const runningStageGifts = (
  groups: Read<typeof config>,
  { targeted, timeLimit }: Read<typeof data>,
  now: number,
) =>
  timeLimit.flatMap((term) => {
    const row = groups.find(([kind]) => kind === term.giftType)?.[2].find(([code]) => code === term.code);
    return row && now <= term.endDt && !targeted.includes(term.code) ? [{ ...term, row }] : [];
  });
