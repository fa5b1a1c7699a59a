import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { entityKinds } from './entities';
import type { Player } from './Player';

/** The level whose privileges the player has. */
export const vipOf = (player: Player): number =>
  vipLevelOf(entityKinds[EntityType.EEntityTypeExp]?.count?.(player, Experience.EExpTypeVip) ?? 0);
