import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { HeroDataLoader } from './HeroDataLoader';

/** What shows of one of the player's own heroes, with the skin that he wears. */
export function loaderOf({ code, uuid }: Hero_GameDef_S2C): HeroDataLoader | undefined {
  const type = EEntityType_Common_Enum.EEntityTypeHero;
  return EntityDataLoader.Ins.getDataLoader({ type, code, uuid }) as HeroDataLoader | undefined;
}
