import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { PetRecordType } from '#proxy/proto/FriendProto';
import { duel } from '../battles/challenge';
import { neighboursLike } from '../friends/bonds';
import type { Player } from '../Player';
import { person } from '../people/index';
import { settle } from './catching';
import { petsOf, tieOf } from './ties';

const HOUR = 3600;

/** For trying the game out: a master, pets and letters, as after a few days of playing. */
export function liveAmongPets(player: Player): void {
  const { world, id } = player;
  if (petsOf(world, id).length || tieOf(world, id)) return;
  const [boss, robber, stolen, rebel, ...pets] = neighboursLike(player, 0.3, 1, 6).map(({ role }) => role.id);
  const addEvent = (
    type: PetRecordType,
    hours: number,
    parties: { pet: number; master: number; other?: number },
  ) => {
    const master = person(world, parties.master);
    const { uuid } = duel(BattleType.EBattleTypeFriend, master ?? player, player);
    settle(world, {
      type,
      ...parties,
      uuid,
      result: BattleOutcome.EBattleResultWin,
      dt: world.now - hours * HOUR,
    });
  };
  addEvent(PetRecordType.CatchPet2, 9, { pet: stolen, master: robber, other: id });
  addEvent(PetRecordType.Rebel, 6, { pet: rebel, master: id });
  for (const pet of pets.slice(0, 2)) addEvent(PetRecordType.CatchPet1, 2, { pet, master: id });
  addEvent(PetRecordType.CatchPet1, 1, { pet: id, master: boss });
}
