import { type PetCanInfo_Friend_S2C, PetCanInfoP_Friend_S2C } from '#proxy/proto/FriendProto';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { asTimePasses } from '../world/index';
import { friendsOf } from './book';
import { canInfo, heldBy } from './cans';
import { lostCans } from './fights';

/** Owners of the cans that a player sees: the player, friends, and those whose cans the player holds or has lost. */
export const cansInSight = (player: Player, at = player.world.now): number[] => [
  ...new Set([
    player.id,
    ...friendsOf(player, player.id),
    ...heldBy(player.world, player.id, at).map(({ owner }) => owner),
    ...lostCans(player),
  ]),
];

export const canInfosFor = (player: Player): Plain<PetCanInfo_Friend_S2C>[] =>
  cansInSight(player).flatMap((owner) => canInfo(player.world, owner) ?? []);

/** Sends the cans in sight that have changed by the clock. */
asTimePasses((player, from, to) => {
  const { world } = player;
  const friendInfos = cansInSight(player, from).flatMap((owner) => {
    const now = canInfo(world, owner, to);
    const isNew = now && JSON.stringify(now) !== JSON.stringify(canInfo(world, owner, from));
    return isNew ? [now] : [];
  });
  if (friendInfos.length) player.push(new PetCanInfoP_Friend_S2C(), { friendInfos });
});
