import { CreepLO } from '#config/table/CreepLO';
import { HeroLO } from '#config/table/heroes';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { tryReadJson } from '#runtime/tryReadJson';

/** Boss of a line-up of monsters: the last one that is marked as boss, else the first. */
export function bossCreep(lineUp: string): number | undefined {
  const creeps = tryReadJson<readonly (readonly [code: number, isBoss?: number])[]>(lineUp) ?? [];
  const [boss] = creeps.findLast(([, isBoss]) => isBoss) ?? creeps[0] ?? [];
  return boss;
}

/** Model and name of a line-up's boss; undefined if the tables don't have it. */
export function bossOf(lineUp: string): { model: string; name: string } | undefined {
  const hero = HeroLO.get(CreepLO.get(bossCreep(lineUp) ?? 0)?.heroId ?? 0);
  if (!hero) return undefined;
  const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(EntityType.EEntityTypeHero, hero.code);
  return {
    model: (loader as HeroDataLoader | undefined)?.model ?? '',
    name: HeroModule.Ins.getHeroNameFromLo(hero) ?? '',
  };
}
