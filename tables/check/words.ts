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

/** Texts of the game that have no translation. What the server says is its own business. */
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

/** English that would say "1 tries". */
export const miscounted = (translations: ReadonlyMap<string, string>): string[] =>
  [...translations.values()].filter(hasPlural).map((text) => `"${text}" has a plural behind a one`);

/** Tasks whose words name another goal than the one that counts. Fish are measured in hundredths of what is said. */
export function untrueGoals(): string[] {
  return [...t.TaskLO.store.getValues(), ...t.SecondAchievementTaskLO.store.getValues()].flatMap(
    ({ code, desc, target = [] as readonly number[] }) => {
      const said = desc.match(/[\d.]+/g)?.map(Number) ?? [];
      const isTrue = said.every((num) => target.includes(num) || target.includes(100 * num));
      return isTrue ? [] : `Task ${code} counts to ${target[0]}, but says "${desc}"`;
    },
  );
}

/** Texts without which a screen would show a gap. */
const shown: readonly (readonly [TableClass, column: string])[] = [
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

export function nameless(): string[] {
  return shown.flatMap(([table, column]) => {
    const [first] = Object.keys(table.columns);
    const gaps = rowsOf(table).filter((row) => !row[column]);
    return gaps.map((row) => `${table.name}: ${first} ${row[first]} has no ${column}`);
  });
}
