import { EntityType } from '#proxy/proto/CommonProto';
import { Experience } from '#proxy/proto/ExpProto';
import { vipLevelOf } from '#rules/growth/vipLevels';
import { countOf } from '../entities';
import type { Owner } from '../part';

/** A person's VIP level. */
export const vipOf = (owner: Owner): number =>
  vipLevelOf(countOf(owner, EntityType.EEntityTypeExp, Experience.EExpTypeVip));
