import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import { HeroArtifactLO } from '#config/table/gear';
import { SkillBaseLO } from '#config/table/skills';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { transformedGifts } from '#rules/growth/toys';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import type { HeroArtifactDataLoader } from './HeroArtifactDataLoader';

export const toyLoader = (
  code: number,
  originData?: HeroArtifact_GameDef_S2C,
): HeroArtifactDataLoader | undefined => {
  const toy = { type: EntityType.EEntityTypeHeroArtifact, code, originData };
  return EntityDataLoader.Ins.getDataLoader(toy) as HeroArtifactDataLoader | undefined;
};

/** Rows with attributes, each with what the next star adds to it. */
function attributeRows(now: readonly Pair[], next: readonly Pair[]): HeroAttrItemData[] {
  return now.map(([type, value], place) => {
    const addValue = (next[place]?.[1] ?? value) - value;
    return { type, value, valuePrefix: '+', addValue, addValuePrefix: '+', toFixed: 2 };
  });
}

/** Attributes that a toy gives to every hero, with `hasNext` also what its next star adds. */
export function baseAttributes(code: number, hasNext = false, level = 0): HeroAttrItemData[] {
  const row = HeroArtifactLO.get(code);
  const next = HeroArtifactLO.get(hasNext ? (row?.nextCode ?? 0) : 0);
  const effects = row?.exType ? [] : readJson(row?.exSkillDesc);
  return [
    ...attributeRows(transformedGifts(readJson(row?.baseAttr), level), readJson(next?.baseAttr)),
    ...effects.map(([directNameTxt, directValue]) => ({ directNameTxt, directValue, directValueSuffix: '' })),
  ];
}

/** Further attributes and skills of a toy, mostly for one kind of hero only. */
export function specialAttributes(code: number, hasNext = false, level = 0): HeroAttrItemData[] {
  const row = HeroArtifactLO.get(code);
  const next = HeroArtifactLO.get(hasNext ? (row?.nextCode ?? 0) : 0);
  const isDescribed = readJson(row?.exSkillDesc).length > 0;
  const skills = isDescribed ? [] : readJson(row?.exSkill);
  return [
    ...attributeRows(transformedGifts(readJson(row?.exAttr), level), readJson(next?.exAttr)),
    ...skills.map((skill) => ({ directNameTxt: i18n`技能：${SkillBaseLO.get(skill)?.name ?? ''}` })),
  ];
}
