import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { countOf } from '../entities';
import type { Person } from '../people/Person';

/** A person's VIP level. */
export const vipOf = (player: Pick<Person, 'role'>): number =>
  vipLevelOf(countOf(player, EntityType.EEntityTypeExp, Experience.EExpTypeVip));
