import { tryReadJson } from '#runtime/tryReadJson';
import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, type Reader, record, whole } from './reading';

/** What the player must pass to be offered a pack. */
export enum ActView334GiftType {
  /** Nothing: the pack is offered for a limited time. */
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
  { worth: whole } /* value in percent of the price */,
);
const config = list(columns({ kind: whole }, any, { packs: list(pack) }));

const term = record({ giftType: whole, endDt: whole });
/** The offers, which come by pack number. */
const terms: Reader<readonly (Read<typeof term> & { readonly code: number })[]> = (value) =>
  Object.entries((typeof value === 'string' ? tryReadJson<object>(value) : value) ?? {}).map(
    ([code, one]) => ({
      code: Number(code),
      ...term(one),
    }),
  );
const data = record({ targeted: list(whole), timeLimit: terms });

/** Packs for passing a stage, a wave or a floor. Each is offered for a limited time, and sold once. */
export const stageGifts = activityRule(config, data);

/** The packs that the player can buy now. Offers without a pack in the configuration are left out. */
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
