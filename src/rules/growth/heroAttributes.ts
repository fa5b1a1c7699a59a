import type { Pair } from '#config/column/columns';
import { HeroLO, HeroSectionLO } from '#config/table/heroes';
import { Attr } from '#proxy/proto/BattleProto';
import { readJson } from '#runtime/readJson';
import { awakeningOf } from './heroStars';
import { remember } from './remember';

/** A hero as far as his attributes depend on himself. */
export interface GrownHero {
  readonly code: number;
  readonly level: number;
  readonly section: number;
  /** 0 or nothing before the first. */
  readonly awakening?: number;
}

/** Values by attribute number: attack, life, defence and speed in hundredths, rates in ten-thousandths. */
export type Attributes = Record<number, number>;

const WHOLE = 10000;
const SCALE = 100;
/** Added to an attribute's number: a share of it, the bonus of a section or a star, and the same for the whole team. */
enum Form {
  Share = 500,
  Bonus = 600,
  Team = 1000,
}

const growthOf = remember((row: HeroLO) => ({
  base: readJson<readonly Pair[]>(row.baseAttr),
  up: new Map(readJson<readonly Pair[]>(row.upAttr)),
}));

/** What the steps into all sections up to one make of each attribute together. Each multiplies what was there. */
const factorOfSections = remember((store: typeof HeroSectionLO.store) => {
  const factors = [new Map<number, number>()];
  for (const row of store.getValues()) {
    const next = new Map(factors.at(-1));
    for (const [type, value] of readJson<readonly Pair[]>(row.attr)) {
      next.set(type - Form.Bonus, (next.get(type - Form.Bonus) ?? 1) * (1 + value / WHOLE));
    }
    factors.push(next);
  }
  return factors;
});

const factorAt = (section: number): ReadonlyMap<number, number> => {
  const factors = factorOfSections(HeroSectionLO.store);
  return factors[Math.min(section, factors.length - 1)];
};

/** What flat values come to for a hero of a section, which multiplies them. Shares stay as they are. */
export function valuesAtSection(pairs: readonly Pair[], section: number): Pair[] {
  const factor = factorAt(section);
  return pairs.map(([type, value]) => {
    return [type, type < Form.Share ? Math.round(value * (factor.get(type) ?? 1)) : value];
  });
}

/**
 * All attributes of a hero: his form's and his level's, raised by his sections. `others` is whatever else he has:
 * his gear, runes and toys, skins, titles, what counts for the whole team; as the tables write it, in any order.
 */
export function heroAttributes(hero: GrownHero, others: Iterable<Pair> = []): Attributes {
  const row = HeroLO.get(hero.code);
  const flat: Attributes = {};
  const shares: Attributes = {};
  const add = (sums: Attributes, type: number, value: number) => {
    sums[type] = (sums[type] ?? 0) + value;
  };
  if (row) {
    const { base, up } = growthOf(row);
    for (const [type, value] of base) add(flat, type, value + (up.get(type) ?? 0) * (hero.level - 1));
  }
  const awakened = awakeningOf(row?.subType ?? 0, hero.awakening ?? 0);
  const more = awakened ? [...readJson<readonly Pair[]>(awakened.attr), ...others] : others;
  for (const [number, value] of more) {
    const type = number % Form.Team;
    const isRate = type % SCALE > Attr.Anger;
    if (type < Form.Share) add(flat, type, value);
    // A rate is a share already: one more is added, not multiplied.
    else if (isRate) add(flat, type % SCALE, value);
    else add(shares, type % SCALE, value);
  }
  const factor = factorAt(hero.section);
  for (const type of Object.keys(flat).map(Number)) {
    flat[type] = Math.round(flat[type] * (factor.get(type) ?? 1) * (1 + (shares[type] ?? 0) / WHOLE));
  }
  return flat;
}

/** As fights take them: whole numbers, and rates in ten-thousandths. */
export const inBattle = (attributes: Readonly<Attributes>): Attributes =>
  Object.fromEntries(
    Object.entries(attributes).map(([type, value]) => [
      type,
      Number(type) <= Attr.Anger ? Math.round(value / SCALE) : value,
    ]),
  );

/** What attack, life and defence are worth, as the handbook shows it for heroes that nobody has yet. */
const WORTH = [
  [Attr.Atk, 1],
  [Attr.Life, 0.21],
  [Attr.Defence, 0.76],
] as const;

/** One number for how strong somebody is. Each percent of a rate adds half a percent. */
export function fightCap(attributes: Readonly<Attributes>): number {
  const main = WORTH.reduce(
    (sum, [type, worth]) => sum + worth * Math.floor((attributes[type] ?? 0) / SCALE),
    0,
  );
  const rates = Object.entries(attributes).reduce(
    (sum, [type, value]) => sum + (Number(type) > Attr.Anger ? value : 0),
    0,
  );
  return Math.floor(main * (1 + rates / WHOLE / 2));
}
