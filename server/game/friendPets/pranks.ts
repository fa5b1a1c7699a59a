import { BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { PetRecordType } from '#proxy/proto/FriendProto';
import { pickAny } from '#rules/draw/pick';
import { placeOf } from '#rules/fight/index';
import { hasPets } from '#rules/friends/pets';
import { isNeighbour } from '../../accounts/Accounts';
import { adventureOf } from '../adventure/state';
import { newBattle, outcomeOf } from '../battles/battles';
import { hurt } from '../battles/teams';
import { DAY } from '../days';
import { neighboursLike } from '../friends/bonds';
import type { Player } from '../Player';
import { momentsOf, type Person, peopleOnlineAt, person, personTeam } from '../people/index';
import { asTimePasses } from '../world/index';
import { fightForPet, mayCatch, settle } from './catching';
import { petStateOf } from './state';
import { petsOf, tieOf } from './ties';
import { endDueWork } from './work';

/** Seconds between neighbours' attacks on an offline player. They begin on the player's second day. */
const ATTACK_INTERVAL = 6 * 3600;
/** Minimum seconds of an absence during which attacks happen. */
const MIN_ABSENCE = 600;
/** After a longer absence only the attacks of its last seconds are simulated. */
const MAX_SIMULATED = 3 * DAY;

/** Strength of neighbours who catch the player, as a factor of the player's. Weak enough for the player to get free. */
const CATCHER_STRENGTH = [0.5, 0.9] as const;
/** Share of life that the player's team has when caught offline. */
const ASLEEP_LIFE = 0.25;
/** Strength of neighbours who rob the player's pets, as a factor of the player's. */
const ROBBER_STRENGTH = [0.6, 1.1] as const;

type Attack = (player: Player, dt: number, luck: number) => void;

/** A random neighbour of this strength who was online at `dt`. */
function attackerLike(player: Player, [least, most]: readonly [number, number], dt: number, luck: number) {
  const like = neighboursLike(player, least, most, 0, (other) => hasPets(adventureOf(other).section));
  return pickAny(peopleOnlineAt(like, dt), luck);
}

/** Fights a battle in which the defenders have only a share of their lives. */
function meet(attacker: Person, defender: Person, share = 1) {
  const team = personTeam(BattleSide.EBattleSideDefence, defender);
  const lives = [...team.entities].map(({ entityId, life }) => [placeOf(entityId), Math.ceil(life * share)]);
  const battle = newBattle(attacker.world, BattleType.EBattleTypeFriend, [
    personTeam(BattleSide.EBattleSideAttack, attacker),
    hurt(team, Object.fromEntries(lives)),
  ]);
  return { uuid: battle.uuid, result: outcomeOf(battle) };
}

/** A neighbour catches the player, at most once a day. */
const catchAsleep: Attack = (player, dt, luck) => {
  const { world, id } = player;
  const catcher = attackerLike(player, CATCHER_STRENGTH, dt, luck);
  const isBusy = tieOf(world, id) || dt < petStateOf(player).raidedDt + DAY;
  if (isBusy || !catcher || !mayCatch(catcher, player)) return;
  petStateOf(player).raidedDt = dt;
  fightForPet(catcher, player, (...sides) => meet(...sides, ASLEEP_LIFE), dt);
};

/** The player's pets who were already at work at `dt`. */
const petsAt = ({ world, id }: Player, dt: number): Person[] =>
  petsOf(world, id)
    .filter((pet) => (tieOf(world, pet)?.dt ?? dt) < dt)
    .flatMap((pet) => person(world, pet) ?? []);

/** A neighbour takes one of the player's pets. */
const robPet: Attack = (player, dt, luck) => {
  const pet = pickAny(petsAt(player, dt), luck);
  const robber = attackerLike(player, ROBBER_STRENGTH, dt, 1 - luck);
  if (pet && robber && mayCatch(robber, pet)) fightForPet(robber, pet, meet, dt);
};

/** One of the player's pets fights for freedom. */
const rebelAgainst: Attack = (player, dt, luck) => {
  // Only neighbours: other players decide themselves when to rebel.
  const neighbours = petsAt(player, dt).filter(({ role }) => isNeighbour(role.id));
  const rebel = pickAny(neighbours, luck);
  if (!rebel) return;
  const pet = rebel.role.id;
  settle(player.world, { type: PetRecordType.Rebel, ...meet(rebel, player), dt, pet, master: player.id });
};

const attacks: readonly Attack[] = [catchAsleep, robPet, rebelAgainst];

asTimePasses(function* (player, from, to) {
  const { world, id, role } = player;
  if (to - from > MIN_ABSENCE && hasPets(adventureOf(player).section)) {
    const start = Math.max(from, to - MAX_SIMULATED, role.createDt + DAY);
    for (const { dt, luck } of momentsOf(`net ${id}`, ATTACK_INTERVAL, start, to)) {
      endDueWork(world, dt);
      const kind = luck * attacks.length;
      attacks[Math.floor(kind)](player, dt, kind % 1);
      yield;
    }
  }
  endDueWork(world, to);
});
