import type { Triple } from '#config/column/columns';
import { HeroLO } from '#config/table/heroes';
import { chipOfHero } from '#rules/growth/chips';
import { transformRows, transformStars } from '#rules/growth/transforms';
import { readJson } from '#runtime/readJson';
import { gold } from '#tables/game/codes';
import type { OwnHero } from '../heroRules';

/** The codes of a kind's forms follow each other by their stars. No kind has as many. */
const FORMS = 100;
/** Three of the stars that simple heroes had are worth a blue one. */
const STARS_PER_BLUE = 3;
/** What each of their awakenings took, for its number. */
const [CHIPS, GOLD] = [50, 2_000_000];

/** The code of a hero's form, or of his kind's top one where accounts hold a form that there is no longer. */
export function formNow(code: number): number {
  if (!HeroLO.store.length) return code;
  let form = code;
  while (form % FORMS && !HeroLO.get(form)) form--;
  return form % FORMS ? form : code;
}

/**
 * Simple heroes once had 30 stars, and have 15 now. Whoever has more goes back, and gets blue ones for the others.
 * Answers what is paid back: awakenings, which they don't need any more, and transforms that he gets for nothing now.
 */
function goBack(hero: OwnHero): Triple[] {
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
    ...(steps && type && chip ? [[type, chip, CHIPS * steps] as const, gold(GOLD * steps)] : []),
    ...paid.flatMap(({ costs }) => readJson<readonly Triple[]>(costs)),
  ];
}

/** Brings the heroes of an older account into today's forms. */
export function withFewerStars(saved: { heroes: OwnHero[]; history: number[]; owed: Triple[] }): void {
  saved.owed.push(...saved.heroes.flatMap(goBack));
  saved.history = [...new Set(saved.history.map(formNow))];
}
