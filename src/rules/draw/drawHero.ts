import type { Triple } from '#config/column/columns';
import { ConstLO } from '#config/table/ConstLO';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { remember } from '#rules/growth/remember';
import { readJson } from '#runtime/readJson';
import { pickAny, pickWeighted } from './pick';

/** What is promised about the calls of a pool. */
export interface Promises {
  /** Chance of each colour, of 100. */
  readonly chances: readonly (readonly [color: ColorType, chance: number])[];
  /** So many calls after the last red or legend one comes for certain: red. */
  readonly sureRed: number;
  /** So many first calls bring purple or better … */
  readonly goodStart: number;
  /** … and so many nobody whom the player knows. */
  readonly newStart: number;
  /** These kinds answer no call at first. With each so many calls the next of them comes for certain. */
  readonly guestEvery: number;
  readonly guests: readonly number[];
}

/** The calls that a player has made. Single, free and tenfold ones count alike. */
export interface Calls {
  readonly all: number;
  /** Since the last red or legend. */
  readonly sinceRed: number;
  /** Towards the next friend who comes late. */
  readonly towardsGuest: number;
}
export const noCalls: Calls = { all: 0, sinceRed: 0, towardsGuest: 0 };

export const promises = (): Promises => readJson<Promises>(ConstLO.get('GashaponPromises')?.constValue);

/** How many more calls it takes until the sure red hero, himself included. */
export const callsUntilRed = ({ sinceRed }: Calls): number => Math.max(1, promises().sureRed - sinceRed);

/** Those who answer a call, by their colours. */
const answering = remember((store: typeof HeroLO.store) => {
  const byColor = new Map<ColorType, HeroLO[]>();
  for (const row of store.getValues()) {
    if (row.isShow && row.initStar === 1) byColor.set(row.color, [...(byColor.get(row.color) ?? []), row]);
  }
  return byColor;
});

export interface Drawn {
  /** Who came. */
  readonly hero: HeroLO;
  /** What he brings: himself, or his shards where the player knows him. */
  readonly reward: Triple;
  readonly calls: Calls;
}

interface Pool {
  readonly heroes: readonly HeroLO[];
  readonly chance: number;
}

/** Who can come with this call, by colours. */
function poolsFor(calls: Calls, isKnown: (kind: number) => boolean): Pool[] {
  const { chances, sureRed, goodStart, newStart, guests } = promises();
  const comes = ({ subType }: HeroLO) => !guests.includes(subType) || isKnown(subType);
  const isSure = calls.sinceRed + 1 >= sureRed;
  const pools = chances
    .filter(([color]) =>
      isSure
        ? color === ColorType.EColorTypeRed
        : calls.all >= goodStart || color >= ColorType.EColorTypePurple,
    )
    .map(
      ([color, chance]): Pool => ({
        heroes: (answering(HeroLO.store).get(color) ?? []).filter(comes),
        chance,
      }),
    )
    .filter(({ heroes }) => heroes.length);
  if (calls.all >= newStart) return pools;
  const strangers = pools
    .map(({ heroes, chance }): Pool => ({ heroes: heroes.filter((hero) => !isKnown(hero.subType)), chance }))
    .filter(({ heroes }) => heroes.length);
  return strangers.length ? strangers : pools;
}

/** Who comes for the first time with this call, for certain. He lets a sure red one go before him. */
function guestOf({ towardsGuest, sinceRed }: Calls, isKnown: (kind: number) => boolean): HeroLO | undefined {
  const { guestEvery, guests, sureRed } = promises();
  if (towardsGuest + 1 < guestEvery || sinceRed + 1 >= sureRed) return undefined;
  const next = guests.find((kind) => !isKnown(kind));
  return [...answering(HeroLO.store).values()].flat().find(({ subType }) => subType === next);
}

/** One call. `isKnown` tells whether the player has, or once had, a hero of a kind. */
export function drawHero(calls: Calls, isKnown: (kind: number) => boolean, random: () => number): Drawn {
  const pools = poolsFor(calls, isKnown);
  const pool = pickWeighted(pools, ({ chance }) => chance, random());
  if (!pool) throw new Error('Nobody answers a call');
  const guest = guestOf(calls, isKnown);
  const hero = guest ?? pickAny(pool.heroes, random());
  const [shards] = readJson<readonly Triple[]>(hero.chipRewards);
  const { guestEvery } = promises();
  return {
    hero,
    reward: isKnown(hero.subType) && shards ? shards : [EntityType.EEntityTypeHero, hero.code, 1],
    calls: {
      all: calls.all + 1,
      sinceRed: hero.color >= ColorType.EColorTypeRed ? 0 : calls.sinceRed + 1,
      // Once all have come nobody is owed more than one, should there be new ones some day.
      towardsGuest: guest
        ? calls.towardsGuest + 1 - guestEvery
        : Math.min(guestEvery, calls.towardsGuest + 1),
    },
  };
}
