import { CreepLO } from '#config/table/CreepLO';
import type { GuildTranscriptLO } from '#config/table/guild';
import { HeroLO } from '#config/table/heroes';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { loaderOf } from '#module/hero/loaderOf';
import type { GuildTranscriptBossInfo_GuildTranscript_S2C } from '#proxy/proto/GuildTranscriptProto';
import { readJson } from '#runtime/readJson';

/** The boss that stands for a stage: the last known hero of its line-up. */
export function bossFigure(row: GuildTranscriptLO): HeroDataLoader | undefined {
  const slots = [row.creep1, row.creep2, row.creep3, row.creep4, row.creep5, row.creep6];
  const heroes = slots.flatMap((slot) => HeroLO.get(CreepLO.get(readJson(slot)[0] ?? 0)?.heroId ?? 0) ?? []);
  const hero = heroes.at(-1);
  return hero && loaderOf({ code: hero.code });
}

/** Current and full life of all units in a stage. */
export function lifeOf(bossInfo: GuildTranscriptBossInfo_GuildTranscript_S2C | undefined): {
  left: number;
  full: number;
} {
  const units = [...(bossInfo?.bossLifeInfo ?? [])];
  const sum = (key: 'curLife' | 'maxLife') => units.reduce((total, unit) => total + unit[key], 0);
  return { left: sum('curLife'), full: sum('maxLife') };
}
