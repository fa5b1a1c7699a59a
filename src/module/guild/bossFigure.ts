import { CreepLO } from '#config/table/CreepLO';
import type { GuildTranscriptLO } from '#config/table/guild';
import { HeroLO } from '#config/table/heroes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type { GuildTranscriptBossInfo_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { readJson } from '#runtime/readJson';

interface Figure {
  /** Path of the model. */
  readonly model: string;
  readonly name: string;
}

/** The boss that stands for a stage: the last known hero of its line-up. */
export function bossFigure(row: GuildTranscriptLO): Figure | undefined {
  const slots = [row.creep1, row.creep2, row.creep3, row.creep4, row.creep5, row.creep6];
  const heroes = slots.flatMap((slot) => HeroLO.get(CreepLO.get(readJson(slot)[0] ?? 0)?.heroId ?? 0) ?? []);
  const hero = heroes.at(-1);
  if (!hero) return undefined;
  const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, hero.code);
  return {
    model: (loader as HeroDataLoader | undefined)?.model ?? '',
    name: HeroModule.Ins.getHeroNameFromLo(hero) ?? '',
  };
}

/** Current and full life of all units in a stage. */
export function lifeOf(bossInfo: GuildTranscriptBossInfo_GuildTranscript_S2C | undefined): {
  left: number;
  full: number;
} {
  const units = [...(bossInfo?.bossLifeInfo ?? [])];
  const sum = (key: 'curLife' | 'maxLife') => units.reduce((total, unit) => total + Number(unit[key]), 0);
  return { left: sum('curLife'), full: sum('maxLife') };
}
