import { attributeChange } from '#component/attr/attributeChange';
import type { HeroUpgradeAttrData } from '#component/attr/HeroUpgradeAttrItem';
import type { Pair } from '#config/column/columns';
import { SummonerUpSectionLO } from '#config/table/player';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { SummonerUtils } from '../SummonerUtils';

const attributesOf = (section: number): readonly Pair[] =>
  readJson<readonly Pair[]>(SummonerUpSectionLO.get(section)?.attr);

/** Rows that compare a section with the next one. */
export function sectionRows(section: number): HeroUpgradeAttrData[] {
  const before = attributesOf(section);
  const [leftCap, rightCap] = [section, section + 1].map((each) => SummonerUtils.getSectionMaxLevel(each));
  return [
    { name: i18n('阶级：'), leftAttr: section, rightAttr: section + 1 },
    { name: i18n('等级上限：'), leftAttr: leftCap, rightAttr: rightCap, showBackground: true },
    ...attributesOf(section + 1).map(([type, value], i): HeroUpgradeAttrData => {
      const row = attributeChange(type, before[i]?.[1] ?? 0, value, 0);
      return { ...row, showBackground: i % 2 === 1, formatValue: true };
    }),
  ];
}
