import { PetIdentity } from '#proxy/proto/FriendProto';
import type { GetPublicPlayerMasterR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { asRecords } from '../entities';
import type { Plain } from '../handlers';
import { person } from '../people/index';
import { publicCard } from '../people/publicCards';
import type { World } from '../World';
import { masterOf, petsOf, tieOf } from './ties';
import { handedIn } from './work';

/** A pet's master with the pay that the pet has earned; for a person without a master, that person. */
export function masterReply(
  world: World,
  playerId: number,
  feature?: number,
): Plain<GetPublicPlayerMasterR_PlayerInfo_S2C> {
  const who = person(world, playerId);
  const tie = tieOf(world, playerId);
  const master = masterOf(world, playerId);
  if (tie && master) {
    const gives = asRecords(handedIn(world, playerId, tie));
    return { identity: PetIdentity.Pet, publicPlayer: publicCard(master, feature), gives };
  }
  const identity = petsOf(world, playerId).length ? PetIdentity.Master : PetIdentity.Tourist;
  return who ? { identity, publicPlayer: publicCard(who, feature) } : {};
}
