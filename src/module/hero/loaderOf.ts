import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroDataLoader } from './HeroDataLoader';

interface HeroKey {
  readonly code: number;
  readonly uuid?: string;
}

/**
 * The loader of a hero: name, pictures and model. With the `uuid` of one of the player's heroes, it has the skin that
 * the hero wears.
 */
export function loaderOf({ code, uuid }: HeroKey): HeroDataLoader | undefined {
  const type = EntityType.EEntityTypeHero;
  return EntityDataLoader.Ins.getDataLoader({ type, code, uuid }) as HeroDataLoader | undefined;
}
