import { mainTables } from '#config/mainTables';
import type { TableClass } from '#config/row/Table';
import * as t from '#config/tables';
import { hasPlural } from '../texts/plurals';
import { contentOf, rowsOf } from './readRows';

const CHINESE = /\p{Script=Han}/u;

function textsIn(cell: unknown): string[] {
  const content = contentOf(cell);
  if (typeof content === 'string') return CHINESE.test(content) ? [content] : [];
  return Array.isArray(content) ? content.flatMap(textsIn) : [];
}

/** Texts in tables that have no translation. The server's error texts aren't checked. */
export function untranslated(translations: ReadonlyMap<string, string>): string[] {
  const texts = [...mainTables, t.ConstLO].flatMap((table) => {
    const columns = Object.keys(table.columns);
    return rowsOf(table).flatMap((row) =>
      columns.flatMap((name) => textsIn(row[name]).map((text) => [text, `${table.name}.${name}`] as const)),
    );
  });
  return [...new Map(texts)]
    .filter(([text]) => !translations.has(text))
    .map(([text, place]) => `${place}: "${text}" has no translation`);
}

/** English texts that would say "1 tries" when a number is 1. */
export const wrongPlurals = (translations: ReadonlyMap<string, string>): string[] =>
  [...translations.values()]
    .filter(hasPlural)
    .map((text) => `"${text}" has a plural after a number that may be 1`);

/** Tasks whose description names another number than their goal. Goals for fish are in hundredths of a centimetre. */
export function wrongGoals(): string[] {
  return [...t.TaskLO.store.getValues(), ...t.SecondAchievementTaskLO.store.getValues()].flatMap(
    ({ code, desc, target = [] as readonly number[] }) => {
      const numbers = desc.match(/[\d.]+/g)?.map(Number) ?? [];
      const isTrue = numbers.every((num) => target.includes(num) || target.includes(100 * num));
      return isTrue ? [] : `Task ${code} counts to ${target[0]}, but says "${desc}"`;
    },
  );
}

/** Columns with texts that screens always show. */
const shownTexts: readonly (readonly [TableClass, column: string])[] = [
  [t.AvatarLO, 'name'],
  [t.AttributeDescLO, 'shortDesc'],
  [t.ItemLO, 'name'],
  [t.ItemLO, 'desc'],
  [t.PropertyColorLO, 'name'],
  [t.SkillBaseLO, 'name'],
  [t.SkillBaseLO, 'desc'],
  [t.HeroArtifactLO, 'name'],
  [t.HeroArtifactLO, 'desc'],
  [t.RuneLO, 'name'],
  [t.MagicalLO, 'name'],
  [t.ShopLO, 'name'],
  [t.TaskLO, 'name'],
  [t.TaskLO, 'desc'],
  [t.SecondAchievementTaskLO, 'desc'],
  [t.StorySubLO, 'content'],
];

/** Rows without a text that screens show. */
export function emptyTexts(): string[] {
  return shownTexts.flatMap(([table, column]) => {
    const [first] = Object.keys(table.columns);
    const gaps = rowsOf(table).filter((row) => !row[column]);
    return gaps.map((row) => `${table.name}: ${first} ${row[first]} has no ${column}`);
  });
}
