import { tryReadJson } from '#runtime/tryReadJson';
import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, type Reader, record, whole } from './reading';

/** What the player has passed. */
export enum ActView334GiftType {
  /** Nothing: it is there for a while. */
  TimeGift = 1,
  PassGift = 2,
  ValleyGuardBattleGift = 4,
  AbyssLabyrinthGift = 5,
}

const pack = columns(
  { code: whole },
  { goods: whole },
  { reached: whole } /* stage, wave or floor */,
  { gifts },
  { worth: whole } /* percent of its price */,
);
const config = list(columns({ kind: whole }, any, { packs: list(pack) }));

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

/** Those that the player can buy now, each with its pack. What the configuration doesn't know is left out. */
export const runningStageGifts = (
  groups: Read<typeof config>,
  { targeted, timeLimit }: Read<typeof data>,
  now: number,
) =>
  timeLimit.flatMap((term) => {
    const group = groups.find(({ kind }) => kind === term.giftType);
    const pack = group?.packs.find(({ code }) => code === term.code);
    return pack && now <= term.endDt && !targeted.includes(term.code) ? [{ ...term, pack }] : [];
  });
