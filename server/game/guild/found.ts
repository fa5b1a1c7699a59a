import { GuildPosition } from '#proxy/proto/GuildProto';
import type { Player } from '../Player';
import { FIRST_APPLICANT } from './lives';
import { add, type Guild, type NewGuild, newMember } from './state';

/** Founds a guild led by the player. Neighbours apply soon afterwards. */
export function foundGuild(player: Player, wanted: Omit<NewGuild, 'members' | 'nextApplicant'>): Guild {
  const { now } = player.world;
  const founder = newMember(player.id, now, GuildPosition.EGuildPositionTypePresident);
  return add(player, { ...wanted, members: [founder], nextApplicant: now + FIRST_APPLICANT });
}
