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

/** Values as rows, each with what the next star adds to it. */
function rise(now: readonly Pair[], next: readonly Pair[]): HeroAttrItemData[] {
  return now.map(([type, value], place) => {
    const addValue = (next[place]?.[1] ?? value) - value;
    return { type, value, valuePrefix: '+', addValue, addValuePrefix: '+', toFixed: 2 };
  });
}

/** What a toy gives to everybody, and with `hasNext` what its next star adds. */
export function baseGifts(code: number, hasNext = false, level = 0): HeroAttrItemData[] {
  const row = HeroArtifactLO.get(code);
  const next = HeroArtifactLO.get(hasNext ? (row?.nextCode ?? 0) : 0);
  const others = row?.exType ? [] : readJson(row?.exSkillDesc);
  return [
    ...rise(transformedGifts(readJson(row?.baseAttr), level), readJson(next?.baseAttr)),
    ...others.map(([directNameTxt, directValue]) => ({ directNameTxt, directValue, directValueSuffix: '' })),
  ];
}

/** What it gives besides, mostly to one kind of hero alone. */
export function ownGifts(code: number, hasNext = false, level = 0): HeroAttrItemData[] {
  const row = HeroArtifactLO.get(code);
  const next = HeroArtifactLO.get(hasNext ? (row?.nextCode ?? 0) : 0);
  const told = readJson(row?.exSkillDesc).length > 0;
  const skills = told ? [] : readJson(row?.exSkill);
  return [
    ...rise(transformedGifts(readJson(row?.exAttr), level), readJson(next?.exAttr)),
    ...skills.map((skill) => ({ directNameTxt: i18n`技能：${SkillBaseLO.get(skill)?.name ?? ''}` })),
  ];
}
