import {
  EBattleType_Battle_Enum as BattleType,
  EBattleResult_Battle_Enum as Outcome,
  EBattleSide_Battle_Enum as Side,
} from '#proxy/proto/BattleProto';
import { FriendPetRecordType_Friend_Enum as Kind } from '#proxy/proto/FriendProto';
import { newBattle } from '../battles/battles';
import { neighboursLike } from '../friends/bonds';
import type { Player } from '../Player';
import { person, personTeam } from '../people/index';
import { note } from './happenings';
import { petsOf, tieOf } from './ties';
import { beginWork } from './work';

const HOUR = 3600;

/** For trying the game out: what others come by in a few days. */
export function liveAmongPets(player: Player): void {
  const { world, id } = player;
  if (petsOf(world, id).length || tieOf(world, id)) return;
  const [boss, robber, stolen, ...pets] = neighboursLike(player, 0.3, 1, 5).map(({ role }) => role.id);
  const tell = (type: Kind, hours: number, parties: { pet: number; master: number; other?: number }) => {
    const master = person(world, parties.master);
    const teams = [
      personTeam(Side.EBattleSideAttack, master ?? player),
      personTeam(Side.EBattleSideDefence, player),
    ];
    const { uuid } = newBattle(world, BattleType.EBattleTypeFriend, teams);
    note(world, { type, ...parties, uuid, result: Outcome.EBattleResultWin, dt: world.now - hours * HOUR });
  };
  tell(Kind.CatchPet2, 9, { pet: stolen, master: robber, other: id });
  tell(Kind.Rebel, 6, { pet: robber, master: id });
  for (const pet of pets.slice(0, 2)) {
    tell(Kind.CatchPet1, 2, { pet, master: id });
    beginWork(world, pet, id, world.now - 2 * HOUR);
  }
  tell(Kind.CatchPet1, 1, { pet: id, master: boss });
  beginWork(world, id, boss, world.now - HOUR);
}
