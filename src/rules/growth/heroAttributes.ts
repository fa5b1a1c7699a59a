import type { Pair } from '#config/column/columns';
import { HeroLO, HeroSectionLO } from '#config/table/heroes';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { readJson } from '#runtime/readJson';
import { awakeningOf } from './heroStars';
import { remember } from './remember';

/** The members of a hero that its own attributes depend on. */
export interface GrownHero {
  readonly code: number;
  readonly level: number;
  readonly section: number;
  /** 0 or undefined before the first awakening. */
  readonly awakening?: number;
}

/** Values by attribute number: attack, life, defence and speed in hundredths, rates in ten-thousandths. */
export type Attributes = Record<number, number>;

const WHOLE = 10000;
const SCALE = 100;

const growthOf = remember((row: HeroLO) => ({
  base: readJson<readonly Pair[]>(row.baseAttr),
  up: new Map(readJson<readonly Pair[]>(row.upAttr)),
}));

/** Factors of each attribute by section: the bonuses of all sections up to it, multiplied. */
const factorOfSections = remember((store: typeof HeroSectionLO.store) => {
  const factors = [new Map<number, number>()];
  for (const row of store.getValues()) {
    const next = new Map(factors.at(-1));
    for (const [type, value] of readJson<readonly Pair[]>(row.attr)) {
      next.set(type - AttrForm.Bonus, (next.get(type - AttrForm.Bonus) ?? 1) * (1 + value / WHOLE));
    }
    factors.push(next);
  }
  return factors;
});

const factorAt = (section: number): ReadonlyMap<number, number> => {
  const factors = factorOfSections(HeroSectionLO.store);
  return factors[Math.min(section, factors.length - 1)];
};

/** Multiplies flat values by the factors of a hero's section. Shares stay as they are. */
export function valuesAtSection(pairs: readonly Pair[], section: number): Pair[] {
  const factor = factorAt(section);
  return pairs.map(([type, value]) => {
    return [type, type < AttrForm.Share ? Math.round(value * (factor.get(type) ?? 1)) : value];
  });
}

/**
 * All attributes of a hero: those of its form and level, raised by its sections. `others` are the attributes that come
 * from elsewhere: gear, runes, toys, skins, titles and team bonuses, as the tables write them, in any order.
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
    const type = number % AttrForm.Team;
    const isRate = type % SCALE > Attr.Anger;
    if (type < AttrForm.Share) add(flat, type, value);
    // A rate is a share already, so a share of it is added, not multiplied.
    else if (isRate) add(flat, type % SCALE, value);
    else add(shares, type % SCALE, value);
  }
  const factor = factorAt(hero.section);
  for (const type of Object.keys(flat).map(Number)) {
    flat[type] = Math.round(flat[type] * (factor.get(type) ?? 1) * (1 + (shares[type] ?? 0) / WHOLE));
  }
  return flat;
}

/** Converts attributes to the units of fights: whole numbers, and rates in ten-thousandths. */
export const inBattle = (attributes: Readonly<Attributes>): Attributes =>
  Object.fromEntries(
    Object.entries(attributes).map(([type, value]) => [
      type,
      Number(type) <= Attr.Anger ? Math.round(value / SCALE) : value,
    ]),
  );

/** Weights of attack, life and defence in a hero's strength. */
const STRENGTH_WEIGHTS = [
  [Attr.Atk, 1],
  [Attr.Life, 0.21],
  [Attr.Defence, 0.76],
] as const;

/** Strength of a hero in one number. Each percent of a rate adds half a percent. */
export function fightCap(attributes: Readonly<Attributes>): number {
  const main = STRENGTH_WEIGHTS.reduce(
    (sum, [type, weight]) => sum + weight * Math.floor((attributes[type] ?? 0) / SCALE),
    0,
  );
  const rates = Object.entries(attributes).reduce(
    (sum, [type, value]) => sum + (Number(type) > Attr.Anger ? value : 0),
    0,
  );
  return Math.floor(main * (1 + rates / WHOLE / 2));
}
