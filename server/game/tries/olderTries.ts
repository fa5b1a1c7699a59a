import { ShopWorkLO } from '#config/table/shops';
import type { Role } from '../../accounts/Account';
import { dayOf } from '../days';
import type { DailyCounts } from './DailyTries';
import type { RecoveringCounts } from './RecoveringTries';

type Counts = Record<string, DailyCounts | RecoveringCounts>;
/** Saved values by name. Records from before a value was added lack it. */
type Old = Readonly<Partial<Record<string, number>>>;

const daily = ({ day = 0, used = 0, bought = 0, more = 0 }: Old): DailyCounts => ({
  day,
  used,
  bought,
  more,
});
const recovering = ({ count = 0, since = 0, waited = 0, day = 0, bought = 0 }: Old): RecoveringCounts => ({
  count,
  since,
  waited,
  day,
  bought,
});

/** Readers for the parts of features with one kind of tries. */
const readers: Readonly<Record<string, (old: Old) => DailyCounts | RecoveringCounts>> = {
  Canyon: (old) => daily({ ...old, used: old.lost }),
  Champion: recovering,
  DailyFortress: daily,
  Fishing: ({ power, recoverDt, waited }) => recovering({ count: power, since: recoverDt, waited }),
  FriendPower: recovering,
  Gashapon: ({ freeDay }) => daily({ day: freeDay, used: 1 }),
  // Bought fights were counted as fought, too.
  GuildTranscript: ({ day, fought = 0, bought = 0 }) => daily({ day, used: fought - bought, bought }),
  HangUpSystem: ({ adDt = 0, adTimes }) => daily({ day: dayOf(adDt), used: adTimes }),
  Qualifying: (old) => daily({ ...old, used: old.fought }),
  ServerArena: (old) => daily({ ...old, used: old.fought }),
  ServerBoss: (old) => daily({ ...old, used: old.fought }),
  TouchGoldHand: (old) => daily({ ...old, used: old.free }),
  TransformHero: ({ adDay, ads }) => daily({ day: adDay, used: ads }),
  TrialBoss: (old) => daily({ ...old, used: old.fought }),
};

interface OldPets {
  readonly day?: number;
  readonly done?: Old;
  readonly boughtCatches?: number;
  readonly moreCatches?: number;
}

const petTries = ({ day, done = {}, boughtCatches, moreCatches }: OldPets): Counts => ({
  FriendPetGames: daily({ day, used: done.games }),
  FriendPetCalls: daily({ day, used: done.calls }),
  FriendPetCatches: daily({ day, used: done.catches, bought: boughtCatches, more: moreCatches }),
  FriendPetRebellions: daily({ day, used: done.rebellions }),
  FriendPetLikes: daily({ day, used: done.rewardedLikes }),
});

const shopTries = (type: string, { day, free = 0, paid, watched }: Old): Counts => ({
  [`Shop${type}`]: daily({
    day,
    used: (ShopWorkLO.get(Number(type))?.initFreeRefreshTimes ?? 0) - free,
    bought: paid,
  }),
  [`ShopAdverts${type}`]: daily({ day, used: watched }),
});

/** Reads the tries of an account in which each feature saved its own, under its own names. */
export function olderTries(parts: Role['parts']): Counts {
  const tries: Counts = parts.FriendPet ? petTries(parts.FriendPet) : {};
  const { shops = {} } = (parts.Shop ?? {}) as { shops?: Record<string, Old> };
  for (const [type, shop] of Object.entries(shops)) Object.assign(tries, shopTries(type, shop));
  for (const [name, read] of Object.entries(readers)) if (parts[name]) tries[name] = read(parts[name] as Old);
  return tries;
}
