import { CreepLO } from '#config/table/CreepLO';
import { HeroLO } from '#config/table/heroes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { tryReadJson } from '#runtime/tryReadJson';

/** Who leads a line-up of creeps: the last one that is marked as its boss, else the first. */
export function bossCreep(lineUp: string): number | undefined {
  const creeps = tryReadJson<readonly (readonly [code: number, isBoss?: number])[]>(lineUp) ?? [];
  const [boss] = creeps.findLast(([, isBoss]) => isBoss) ?? creeps[0] ?? [];
  return boss;
}

/** His model and his name; nothing when the tables don't know him. */
export function bossOf(lineUp: string): { model: string; name: string } | undefined {
  const hero = HeroLO.get(CreepLO.get(bossCreep(lineUp) ?? 0)?.heroId ?? 0);
  if (!hero) return undefined;
  const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, hero.code);
  return {
    model: (loader as HeroDataLoader | undefined)?.model ?? '',
    name: HeroModule.Ins.getHeroNameFromLo(hero) ?? '',
  };
}
