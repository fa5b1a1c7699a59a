import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { PetRecordType, PetWorkEnd } from '#proxy/proto/FriendProto';
import { pickAny } from '#rules/draw/pick';
import { placeOf } from '#rules/fight/index';
import { hasPets } from '#rules/friends/pets';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { own as adventureOf } from '../adventure/state';
import { newBattle, outcomeOf } from '../battles/battles';
import { hurt } from '../battles/teams';
import { DAY } from '../days';
import { neighboursLike } from '../friends/bonds';
import type { Player } from '../Player';
import { momentsOf, type Person, person, personTeam, whoWasThere } from '../people/index';
import { asTimePasses } from '../world/index';
import { note } from './happenings';
import { own } from './state';
import { petsOf, tieOf } from './ties';
import { beginWork, endDueWork, endWork } from './work';

/** Neighbours come by once in so many seconds, but only while the player is away for longer, and never on his first day. */
const [EVERY, AWAY] = [6 * 3600, 600];
/** What happened long ago is of no interest any more. */
const LOOKS_BACK = 3 * DAY;

/** So many times as strong as the player is whoever catches him: he can win his freedom back. */
const CATCHERS = [0.5, 0.9] as const;
/** In his sleep his team has only so much of its life. */
const ASLEEP = 0.25;
/** So strong are those who want his pets. */
const ROBBERS = [0.6, 1.1] as const;

type Visit = (player: Player, dt: number, luck: number) => void;

function somebodyLike(player: Player, [least, most]: readonly [number, number], dt: number, luck: number) {
  const like = neighboursLike(player, least, most, 0, (other) => hasPets(adventureOf(other).section));
  return pickAny(whoWasThere(like, dt), luck);
}

function meet(attacker: Person, defender: Person, share = 1) {
  const team = personTeam(BattleSide.EBattleSideDefence, defender);
  const lives = [...team.entities].map(({ entityId, life }) => [placeOf(entityId), Math.ceil(life * share)]);
  const battle = newBattle(attacker.world, BattleType.EBattleTypeFriend, [
    personTeam(BattleSide.EBattleSideAttack, attacker),
    hurt(team, Object.fromEntries(lives)),
  ]);
  const result = outcomeOf(battle);
  return { uuid: battle.uuid, result, isWon: result === BattleOutcome.EBattleResultWin };
}

/** At most once a day somebody comes with a net. */
const catchAsleep: Visit = (player, dt, luck) => {
  const { world, id } = player;
  const catcher = somebodyLike(player, CATCHERS, dt, luck);
  const isBusy = tieOf(world, id) || dt < own(player).raidedDt + DAY;
  if (isBusy || !catcher || tieOf(world, catcher.role.id)?.master === id) return;
  own(player).raidedDt = dt;
  const { uuid, result, isWon } = meet(catcher, player, ASLEEP);
  note(world, { type: PetRecordType.CatchPet1, result, uuid, dt, pet: id, master: catcher.role.id });
  if (isWon) beginWork(world, id, catcher.role.id, dt);
};

const petsAt = ({ world, id }: Player, dt: number) =>
  petsOf(world, id).filter((pet) => (tieOf(world, pet)?.dt ?? dt) < dt);

const robPet: Visit = (player, dt, luck) => {
  const { world, id } = player;
  const pet = pickAny(petsAt(player, dt), luck);
  const robber = somebodyLike(player, ROBBERS, dt, 1 - luck);
  const master = robber?.role.id;
  if (!pet || !robber || !master || master === pet || tieOf(world, id)?.master === master) return;
  const { uuid, result, isWon } = meet(robber, player);
  note(world, { type: PetRecordType.CatchPet2, result, uuid, dt, pet, master, other: id });
  if (isWon) beginWork(world, pet, master, dt);
};

const rebelAgainst: Visit = (player, dt, luck) => {
  const { world, id } = player;
  // Players rebel by themselves.
  const pet = pickAny(
    petsAt(player, dt).filter((each) => each <= LAST_NEIGHBOUR),
    luck,
  );
  const rebel = pet && person(world, pet);
  if (!rebel) return;
  const { uuid, result, isWon } = meet(rebel, player);
  note(world, { type: PetRecordType.Rebel, result, uuid, dt, pet, master: id });
  if (isWon) endWork(world, pet, PetWorkEnd.Rebal, dt);
};

const visits: readonly Visit[] = [catchAsleep, robPet, rebelAgainst];

asTimePasses(function* (player, from, to) {
  const { world, id, role } = player;
  if (to - from > AWAY && hasPets(adventureOf(player).section)) {
    const start = Math.max(from, to - LOOKS_BACK, role.createDt + DAY);
    for (const { dt, luck } of momentsOf(`net ${id}`, EVERY, start, to)) {
      endDueWork(world, dt);
      const kind = luck * visits.length;
      visits[Math.floor(kind)](player, dt, kind % 1);
      yield;
    }
  }
  endDueWork(world, to);
});
