import { DailyFortressStageLO } from '#config/table/dungeons';
import { RuneUnlockLO } from '#config/table/gear';
import { UnlockLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { atStage } from '#rules/growth/stageShares';
import { transformRow } from '#rules/growth/transforms';
import { readJson } from '#runtime/readJson';
import { share } from '../game/codes';
import { casual, drifter, eager, type Habits } from './habits';
import { Traveller } from './Traveller';

const DAY = 24 * 60;
const WEEKS = 6;

/** What keeps them curious. */
interface Plan {
  /** Friends whom they meet in each week. */
  readonly friends: readonly number[];
  /** The day on which the first simple hero has all his stars. The laboratory opens to him later. */
  readonly guest: number;
}

const plans: readonly (readonly [Habits, Plan])[] = [
  [eager, { friends: [47, 5, 3, 4, 4, 4], guest: 6 }],
  [casual, { friends: [45, 7, 4, 4, 4, 4], guest: 8 }],
  [drifter, { friends: [38, 8, 4, 2, 3, 2], guest: 15 }],
];
/** The longest time without anything new, after the first week. */
const CURIOSITY = 3 * DAY;
/** A day's gold, in hundredths of what a stage gives, and how much of it stars may wait for. */
const [INCOME, FOR_STARS] = [5000, 0.1];

/** All of them, as far as luck lets the one in the middle get. */
const middle = (numbers: readonly number[]): number =>
  [...numbers].sort((a, b) => a - b)[numbers.length >> 1];

/** When somebody came to what he hadn't seen before. Activities that run by the calendar aren't counted. */
function news({ passedAt, met }: Traveller): number[] {
  const stages = [
    ...UnlockLO.store.getValues().map(({ condition }) => Number(readJson<readonly unknown[]>(condition)[1])),
    ...RuneUnlockLO.store.getValues().map(({ condition }) => condition),
    ...DailyFortressStageLO.store.getValues().map(({ hangUpSystemId }) => hangUpSystemId),
  ];
  return [...stages.flatMap((stage) => passedAt[stage] ?? []), ...met.values()].sort((a, b) => a - b);
}

/** The longest time without news that ends in each week after the first. */
export function lulls(player: Traveller): number[] {
  const times = [...news(player), player.minutes];
  const gaps = times.map((at, i) => ({ week: Math.floor((at - 1) / (7 * DAY)), gap: at - (times[i - 1] ?? 0) }));
  return Array.from({ length: WEEKS - 1 }, (_, i) =>
    Math.max(0, ...gaps.filter(({ week }) => week === i + 1).map(({ gap }) => gap)),
  );
}

/** What each day ends with. */
interface Evening {
  /** What stars wait for, in gold of a day. */
  readonly starGold: number;
  /** Somebody can go to the laboratory, if it is open. */
  readonly hasGuest: boolean;
}

/** Plays for six weeks. */
export function diary(player: Traveller): Evening[] {
  return Array.from({ length: WEEKS * 7 }, (_, day) => {
    player.playUntil((day + 1) * DAY);
    const { team, wallet, level, best } = player;
    const [, , income] = atStage(share(INCOME), best);
    const wanted = team.starsForGold(wallet, level).reduce((sum, gold) => sum + gold, 0);
    const codes = [...team.places.map(({ code }) => code), ...team.others];
    return { starGold: wanted / income, hasGuest: codes.some((code) => transformRow(code, 1)) };
  });
}
