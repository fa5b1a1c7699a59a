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

/** New friends in each week. */
const friends: readonly (readonly [Habits, readonly number[]])[] = [
  [eager, [47, 5, 3, 4, 4, 4]],
  [casual, [45, 7, 4, 4, 4, 4]],
  [drifter, [38, 8, 4, 2, 3, 2]],
];
/** As near as luck lets them come. */
const isNear = (num: number, planned: number) => Math.abs(num - planned) <= Math.max(3, planned / 5);

/** The longest time without anything new, once the first week is over. */
const CURIOSITY = 3 * DAY;
/** A day's gold, in hundredths of what a stage gives, and how much of it stars may still ask for in the evening. */
const [INCOME, FOR_STARS] = [5000, 0.1];

/** What presents hold: as much of each thing as a stage gives. */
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

/** How a player's days have ended. */
export interface Evening {
  /** What is left over of each kind of present, in stage rewards. */
  readonly unspent: readonly number[];
  /** The gold that waiting stars ask for, as a part of a day's income. */
  readonly starGold: number;
  /** Some hero has all that the laboratory asks for. */
  readonly hasGuest: boolean;
}

/** Plays for so many days. */
export function live(player: Traveller, days: number): Evening[] {
  return Array.from({ length: days }, (_, day) => {
    player.playUntil((day + 1) * DAY);
    const { team, wallet, level, best } = player;
    const [, , income] = atStage(share(INCOME), best);
    const wanted = team.starsForGold(wallet, level).reduce((sum, gold) => sum + gold, 0);
    const codes = [...team.places.map(({ code }) => code), ...team.others];
    const unspent = presents.map(({ amount }) => {
      const [type, code, num] = atStage(amount, best);
      return best < LAST_JUDGED_STAGE ? wallet.held(type, code) / num : 0;
    });
    return { unspent, starGold: wanted / income, hasGuest: codes.some((code) => transformRow(code, 1)) };
  });
}

/** When he came to what he hadn't seen before. What the calendar brings isn't counted. */
function news({ passedAt, met }: Traveller): number[] {
  const stages = [
    ...UnlockLO.store.getKeys().map(openingStage),
    ...RuneUnlockLO.store.getValues().map(({ condition }) => condition),
    ...DailyFortressStageLO.store.getValues().map(({ hangUpSystemId }) => hangUpSystemId),
  ];
  return [...stages.flatMap((stage) => passedAt[stage] ?? []), ...met.values()].sort((a, b) => a - b);
}

/** The longest time without news that has ended in a week, from 0. */
function lull(player: Traveller, week: number): number {
  const times = [...news(player), player.minutes];
  const gaps = times.map((at, i) => (Math.ceil(at / WEEK) === week + 1 ? at - (times[i - 1] ?? 0) : 0));
  return Math.max(...gaps);
}

/** So many days after the laboratory has opened somebody comes to it; less than 0: he has waited for that. */
function guestAfter({ passedAt }: Traveller, evenings: readonly Evening[]): number {
  const opens = (passedAt[openingStage(Feature.HeroTransform)] ?? Number.POSITIVE_INFINITY) / DAY;
  const first = evenings.findIndex(({ hasGuest }) => hasGuest);
  return (first < 0 ? evenings.length : first) - opens;
}

/** Luck is kinder to some: the one in the middle counts. */
const middle = (numbers: readonly number[]): number =>
  [...numbers].sort((a, b) => a - b)[numbers.length >> 1];

/** Where players of the same habits would lose interest. */
export function tedium(habits: Habits, lives: ReadonlyMap<Traveller, readonly Evening[]>): string[] {
  const players = [...lives.keys()];
  const weeks = Math.floor(Math.min(...players.map(({ minutes }) => minutes)) / WEEK);
  const planned = friends.find(([wanted]) => wanted === habits)?.[1] ?? [];
  const inWeeks = planned.slice(0, weeks).flatMap((wanted, week) => {
    const metThen = ({ met }: Traveller) =>
      [...met.values()].filter((at) => Math.floor(at / WEEK) === week).length;
    const num = middle(players.map(metThen));
    const quiet = week && middle(players.map((player) => lull(player, week)));
    return [
      ...(isNear(num, wanted) ? [] : [`meets ${num} friends in week ${week + 1}, not ${wanted}`]),
      ...(quiet <= CURIOSITY
        ? []
        : [`finds nothing new for ${(quiet / DAY).toFixed(1)} days in week ${week + 1}`]),
    ];
  });
  const evenings = [...lives.values()];
  const stars = middle(evenings.map((own) => Math.max(...own.slice(7).map(({ starGold }) => starGold), 0)));
  const useless = presents.flatMap(({ name }, place) => {
    const most = middle(evenings.map((own) => Math.max(...own.map(({ unspent }) => unspent[place]))));
    return most <= MAX_UNSPENT
      ? []
      : [`has no use for ${name}: ${most.toFixed()} stage rewards of it are left over`];
  });
  const late = middle([...lives].map(([player, own]) => guestAfter(player, own)));
  return [
    ...inWeeks,
    ...useless,
    ...(stars <= FOR_STARS ? [] : [`lacks ${(100 * stars).toFixed()} % of a day's gold for stars`]),
    ...(late * DAY <= CURIOSITY ? [] : [`has nobody for the laboratory for ${late.toFixed()} days`]),
  ];
}
