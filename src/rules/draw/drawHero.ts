import type { Triple } from '#config/column/columns';
import { constJson } from '#config/constants';
import { HeroLO } from '#config/table/heroes';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { remember } from '#rules/growth/remember';
import { readJson } from '#runtime/readJson';
import { pickAny, pickWeighted } from './pick';

/** Rules for calls, each of which draws a hero. The game promises them to its players. */
interface Promises {
  /** Chance of each colour in percent. */
  readonly chances: readonly (readonly [color: ColorType, chance: number])[];
  /** Number of calls since the last red or legend hero within which a red one comes for certain. */
  readonly sureRed: number;
  /** Number of first calls that bring purple or better. */
  readonly goodStart: number;
  /** Number of first calls that bring only new heroes. */
  readonly newStart: number;
  /** Number of calls after which the next guest comes for certain. */
  readonly guestEvery: number;
  /** Kinds of heroes that no other call brings until the player has had them. */
  readonly guests: readonly number[];
}

/** The calls that a player has made. Single, free and tenfold ones count alike. */
export interface Calls {
  readonly all: number;
  /** Calls since the last red or legend hero. */
  readonly sinceRed: number;
  /** Calls since the last guest. */
  readonly towardsGuest: number;
}
export const noCalls: Calls = { all: 0, sinceRed: 0, towardsGuest: 0 };

export const promises = (): Promises => constJson<Promises>('GashaponPromises');

/** Number of calls until a red hero comes for certain, including the one that brings it. */
export const callsUntilRed = ({ sinceRed }: Calls): number => Math.max(1, promises().sureRed - sinceRed);

/** The heroes who can be drawn, by colour. */
const drawableHeroes = remember((store: typeof HeroLO.store) => {
  const byColor = new Map<ColorType, HeroLO[]>();
  for (const row of store.getValues()) {
    if (row.isShow && row.initStar === 1) byColor.set(row.color, [...(byColor.get(row.color) ?? []), row]);
  }
  return byColor;
});

interface Drawn {
  /** The hero who came. */
  readonly hero: HeroLO;
  /** The hero, or its shards if the player has had one of its kind. */
  readonly reward: Triple;
  readonly calls: Calls;
}

interface Pool {
  readonly heroes: readonly HeroLO[];
  readonly chance: number;
}

/** The heroes who can come with the next call, by colour. */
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
        heroes: (drawableHeroes(HeroLO.store).get(color) ?? []).filter(comes),
        chance,
      }),
    )
    .filter(({ heroes }) => heroes.length);
  if (calls.all >= newStart) return pools;
  const newHeroes = pools
    .map(({ heroes, chance }): Pool => ({ heroes: heroes.filter((hero) => !isKnown(hero.subType)), chance }))
    .filter(({ heroes }) => heroes.length);
  return newHeroes.length ? newHeroes : pools;
}

/** The guest who comes for certain with the next call. A certain red hero goes first. */
function guestOf({ towardsGuest, sinceRed }: Calls, isKnown: (kind: number) => boolean): HeroLO | undefined {
  const { guestEvery, guests, sureRed } = promises();
  if (towardsGuest + 1 < guestEvery || sinceRed + 1 >= sureRed) return undefined;
  const next = guests.find((kind) => !isKnown(kind));
  return [...drawableHeroes(HeroLO.store).values()].flat().find(({ subType }) => subType === next);
}

/** Draws a hero. `isKnown` tells whether the player has, or once had, a hero of a kind. */
export function drawHero(calls: Calls, isKnown: (kind: number) => boolean, random: () => number): Drawn {
  const pools = poolsFor(calls, isKnown);
  const pool = pickWeighted(pools, ({ chance }) => chance, random());
  if (!pool) throw new Error('No hero can be drawn: all pools are empty');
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
      // With all guests there, calls for only one more are saved up, in case new guests are added some day.
      towardsGuest: guest
        ? calls.towardsGuest + 1 - guestEvery
        : Math.min(guestEvery, calls.towardsGuest + 1),
    },
  };
}
