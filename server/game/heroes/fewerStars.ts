import type { Triple } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { chipOfHero } from '#rules/growth/chips';
import { transformRows, transformStars } from '#rules/growth/transforms';
import { readJson } from '#runtime/readJson';
import { gold } from '#tables/game/codes';
import type { OwnHero } from './hero';

/** Range of codes for each kind of hero. Its forms have successive codes, by stars. */
const CODES_PER_KIND = 100;
/** Number of old stars that are converted to a blue one. */
const STARS_PER_BLUE = 3;
/** Former price of the first awakening. The n-th one cost n times as much. */
const [CHIP_PRICE, GOLD_PRICE] = [50, 2_000_000];

/** A hero's code, or that of its kind's highest form if an old file has one that no longer exists. */
export function formNow(code: number): number {
  if (!HeroLO.store.length) return code;
  let form = code;
  while (form % CODES_PER_KIND && !HeroLO.get(form)) form--;
  return form % CODES_PER_KIND ? form : code;
}

/**
 * Converts a simple hero of an old file: these had up to 30 stars and now have 15. Stars above that become blue ones.
 * Returns the refund for its awakenings, which no longer exist, and for transforms that the blue stars include.
 */
function convert(hero: OwnHero): Triple[] {
  const { code, awakening = 0, transform } = hero;
  hero.code = formNow(code);
  if (hero.code === code) return [];
  const rows = transformRows(hero.code);
  const blue = Math.ceil((code - hero.code) / STARS_PER_BLUE);
  const { transformLevel: level = 0 } =
    rows.find(({ transformLevel }) => transformStars(transformLevel) === blue) ?? rows.at(-1) ?? {};
  hero.transform = { level, talents: transform?.talents ?? [] };
  delete hero.awakening;

  const steps = (awakening * (awakening + 1)) / 2;
  const [type, chip] = chipOfHero(hero.code) ?? [];
  const paid = rows.filter(({ transformLevel }) => transformLevel <= (transform?.level ?? 0));
  return [
    ...(steps && type && chip ? [[type, chip, CHIP_PRICE * steps] as const, gold(GOLD_PRICE * steps)] : []),
    ...paid.flatMap(({ costs }) => readJson<readonly Triple[]>(costs)),
  ];
}

/** Converts the heroes of an old account. */
export function withFewerStars(saved: { heroes: OwnHero[]; history: number[]; owed: Triple[] }): void {
  saved.owed.push(...saved.heroes.flatMap(convert));
  saved.history = [...new Set(saved.history.map(formNow))];
}
