import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EExpType_Exp_Enum as Experience } from '#proxy/proto/ExpProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { entityKinds } from './entities';
import type { Player } from './Player';

/** The level whose privileges the player has. */
export const vipOf = (player: Player): number =>
  vipLevelOf(entityKinds[EntityType.EEntityTypeExp]?.count?.(player, Experience.EExpTypeVip) ?? 0);
