import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { HeroDataLoader } from './HeroDataLoader';

/** The loader of one of the player's heroes: his name, pictures and model, with the skin that he wears. */
export function loaderOf({ code, uuid }: Hero_GameDef_S2C): HeroDataLoader | undefined {
  const type = EntityType.EEntityTypeHero;
  return EntityDataLoader.Ins.getDataLoader({ type, code, uuid }) as HeroDataLoader | undefined;
}
