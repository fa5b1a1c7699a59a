import { DailyFortressStageLO } from '#config/table/dungeons';
import { RuneUnlockLO } from '#config/table/gear';
import { UnlockLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { openingStage } from '#rules/growth/openings';
import { atStage } from '#rules/growth/stageShares';
import { transformRow } from '#rules/growth/transforms';
import { Item, share } from '../game/codes';
import { casual, drifter, eager, type Habits } from './habits';
import type { Traveller } from './Traveller';

const DAY = 24 * 60;
const WEEK = 7 * DAY;

/** Planned number of new heroes in each week. */
const newHeroes: readonly (readonly [Habits, readonly number[]])[] = [
  [eager, [47, 5, 3, 4, 4, 4]],
  [casual, [45, 7, 4, 4, 4, 4]],
  [drifter, [38, 8, 4, 2, 3, 2]],
];
/** Whether a number is as close to the plan as random draws allow. */
const isNear = (num: number, planned: number) => Math.abs(num - planned) <= Math.max(3, planned / 5);

/** Maximum minutes without anything new, after the first week. */
const MAX_LULL = 3 * DAY;
/** A day's gold in hundredths of a stage reward, and the part of it that stars may still cost in the evening. */
const [DAILY_GOLD, MAX_STAR_GOLD] = [5000, 0.1];

/** The things that presents hold, each in the amount of one stage reward. */
const presents = [
  { name: 'honey', amount: share(100, Item.Honey) },
  { name: 'feathers', amount: share(100, Item.SummonerFeather) },
  { name: 'iron', amount: share(100, Item.Iron) },
  { name: 'gold', amount: share(100) },
];
/** Maximum that may be left over in the evening, in stage rewards. */
const MAX_UNSPENT = 40;
/** From this stage on the last levels are near and leave nothing to buy, so that leftovers aren't judged. */
const LAST_JUDGED_STAGE = 300;

/** A simulated player's state at the end of a day. */
interface Evening {
  /** Amounts left over of each kind of present, in stage rewards. */
  readonly unspent: readonly number[];
  /** Gold for the stars that the player can't pay for yet, as a part of a day's income. */
  readonly starGold: number;
  /** Whether the laboratory can transform one of the heroes. */
  readonly canTransform: boolean;
}

/** Plays for a number of days, and returns the state at the end of each. */
export function playDays(player: Traveller, days: number): Evening[] {
  return Array.from({ length: days }, (_, day) => {
    player.playUntil((day + 1) * DAY);
    const { team, wallet, level, best } = player;
    const [, , income] = atStage(share(DAILY_GOLD), best);
    const wanted = team.starsForGold(wallet, level).reduce((sum, gold) => sum + gold, 0);
    const codes = [...team.places.map(({ code }) => code), ...team.others];
    const unspent = presents.map(({ amount }) => {
      const [type, code, num] = atStage(amount, best);
      return best < LAST_JUDGED_STAGE ? wallet.held(type, code) / num : 0;
    });
    return { unspent, starGold: wanted / income, canTransform: codes.some((code) => transformRow(code, 1)) };
  });
}

/** Minutes at which the player met something new, in their order. Activities of the calendar aren't counted. */
function newsTimes({ passedAt, met }: Traveller): number[] {
  const stages = [
    ...UnlockLO.store.getKeys().map(openingStage),
    ...RuneUnlockLO.store.getValues().map(({ condition }) => condition),
    ...DailyFortressStageLO.store.getValues().map(({ hangUpSystemId }) => hangUpSystemId),
  ];
  return [...stages.flatMap((stage) => passedAt[stage] ?? []), ...met.values()].sort((a, b) => a - b);
}

/** The longest time without anything new that ended in this week. Weeks count from 0. */
function lull(player: Traveller, week: number): number {
  const times = [...newsTimes(player), player.minutes];
  const gaps = times.map((at, i) => (Math.ceil(at / WEEK) === week + 1 ? at - (times[i - 1] ?? 0) : 0));
  return Math.max(...gaps);
}

/** Days from the opening of the laboratory to the first hero that it can transform. Below 0, the hero came first. */
function laboratoryDelay({ passedAt }: Traveller, evenings: readonly Evening[]): number {
  const opens = (passedAt[openingStage(Feature.HeroTransform)] ?? Number.POSITIVE_INFINITY) / DAY;
  const first = evenings.findIndex(({ canTransform }) => canTransform);
  return (first < 0 ? evenings.length : first) - opens;
}

/** The median, so that single lucky or unlucky players don't count. */
const median = (numbers: readonly number[]): number =>
  [...numbers].sort((a, b) => a - b)[numbers.length >> 1];

/** Where players with these habits would lose interest: quiet weeks, useless things, and long waits. */
export function boredom(habits: Habits, lives: ReadonlyMap<Traveller, readonly Evening[]>): string[] {
  const players = [...lives.keys()];
  const weeks = Math.floor(Math.min(...players.map(({ minutes }) => minutes)) / WEEK);
  const planned = newHeroes.find(([wanted]) => wanted === habits)?.[1] ?? [];
  const inWeeks = planned.slice(0, weeks).flatMap((wanted, week) => {
    const metThen = ({ met }: Traveller) =>
      [...met.values()].filter((at) => Math.floor(at / WEEK) === week).length;
    const num = median(players.map(metThen));
    const quiet = week && median(players.map((player) => lull(player, week)));
    return [
      ...(isNear(num, wanted) ? [] : [`meets ${num} friends in week ${week + 1}, not ${wanted}`]),
      ...(quiet <= MAX_LULL
        ? []
        : [`finds nothing new for ${(quiet / DAY).toFixed(1)} days in week ${week + 1}`]),
    ];
  });
  const allEvenings = [...lives.values()];
  const stars = median(
    allEvenings.map((days) => Math.max(...days.slice(7).map(({ starGold }) => starGold), 0)),
  );
  const useless = presents.flatMap(({ name }, place) => {
    const most = median(allEvenings.map((days) => Math.max(...days.map(({ unspent }) => unspent[place]))));
    return most <= MAX_UNSPENT
      ? []
      : [`has no use for ${name}: ${most.toFixed()} stage rewards of it are left over`];
  });
  const late = median([...lives].map(([player, evenings]) => laboratoryDelay(player, evenings)));
  return [
    ...inWeeks,
    ...useless,
    ...(stars <= MAX_STAR_GOLD ? [] : [`lacks ${(100 * stars).toFixed()} % of a day's gold for stars`]),
    ...(late * DAY <= MAX_LULL ? [] : [`has no hero for the laboratory for ${late.toFixed()} days`]),
  ];
}
