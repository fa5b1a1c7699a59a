import { FriendPetInteractLO } from '#config/table/friends';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import type { SelectPetListR_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetRecordType, PetWorkEnd, PowerInfoP_Friend_S2C } from '#proxy/proto/FriendProto';
import { gameTreats, hasPets, openPlaces } from '#rules/friends/pets';
import { isNeighbour } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { showBattle } from '../battles/battles';
import { duel } from '../battles/challenge';
import { constNumber } from '../constants';
import type { Amount } from '../entities';
import { neighboursLike } from '../friends/bonds';
import { areFriends, friendsOf } from '../friends/book';
import { spendStamina, staminaOf } from '../friends/stamina';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, type Person, peopleOn, person } from '../people/index';
import { note } from './happenings';
import { askedToday, countTry, demandTry } from './state';
import { petsOf, tieOf } from './ties';
import { beginWork, endWork } from './work';

/** Number of people offered to be caught at a time. */
const OFFERED = 10;
/** Maximum number of friends and real players among them. */
const MAX_KNOWN = 3;
/** Strength of the offered neighbours, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.4, 1.2];

const stageOf = (who: Person) => adventureOf(who).section;

/** Another person who can be caught. */
function candidate({ world, id }: Player, playerId: number): Person {
  const other = person(world, playerId);
  demand(other && playerId !== id && hasPets(stageOf(other)));
  return other;
}

/** A new selection of people whom the player may catch. */
export function offerPets(player: Player): Plain<SelectPetListR_FriendPet_S2C> {
  const { world, id } = player;
  const master = tieOf(world, id)?.master;
  const mayBeCaught = (other: Person) => {
    const each = other.role.id;
    return hasPets(stageOf(other)) && each !== id && each !== master && tieOf(world, each)?.master !== id;
  };
  const shuffled = (people: readonly Person[]) => {
    const luck = new Map(people.map((each) => [each, world.random()]));
    return [...people].sort((a, b) => (luck.get(a) ?? 0) - (luck.get(b) ?? 0));
  };
  const friends = friendsOf(player, id).flatMap((friend) => person(world, friend) ?? []);
  const players = peopleOn(player).filter((other) => !isNeighbour(other.role.id));
  const known = shuffled([...players, ...friends].filter(mayBeCaught));
  const strangers = shuffled(neighboursLike(player, MIN_STRENGTH, MAX_STRENGTH, 2 * OFFERED, mayBeCaught));
  const offered = new Map([...known.slice(0, MAX_KNOWN), ...strangers].map((each) => [each.role.id, each]));
  return {
    petInfos: [...offered.values()].slice(0, OFFERED).map((each) => {
      const boss = person(world, tieOf(world, each.role.id)?.master ?? 0);
      return {
        baseInfo: cardOf(each),
        masterInfo: boss && cardOf(boss),
        petNum: petsOf(world, each.role.id).length,
      };
    }),
    lRefreshDt: world.now,
  };
}

/** Fights a battle and sends it to the player, who may be on neither side. */
function fight(player: Player, attacker: Person, defender: Person) {
  const battle = duel(BattleType.EBattleTypeFriend, attacker, defender);
  const { result } = showBattle(player, battle);
  return { uuid: battle.uuid, result, isWon: result === BattleOutcome.EBattleResultWin };
}

/** Takes the stamina for a fight. To be called last of all checks, as a refusal must cost nothing. */
function payStamina(player: Player): void {
  spendStamina(player, constNumber('FriendRobPlayerPower'));
  player.push(new PowerInfoP_Friend_S2C(), { powerInfo: staminaOf(player) });
}

/** Fights to catch a person: against himself or, if he already has a master, against that one. */
export function catchPet(player: Player, playerId: number): void {
  const { world, id } = player;
  const pet = candidate(player, playerId);
  const other = tieOf(world, playerId)?.master;
  // A player's own master can't be caught; there is `rebel` for that.
  demand(other !== id && tieOf(world, id)?.master !== playerId);
  demand(petsOf(world, id).length < openPlaces(stageOf(player)));
  demandTry(player, 'catches');
  const foe = (other && person(world, other)) || pet;
  payStamina(player);
  const type = other
    ? PetRecordType.CatchPet2
    : petsOf(world, playerId).length
      ? PetRecordType.CatchPet3
      : PetRecordType.CatchPet1;
  const { uuid, result, isWon } = fight(player, player, foe);
  note(world, { type, result, uuid, pet: playerId, master: id, other });
  if (!isWon) return;
  countTry(player, 'catches');
  beginWork(world, playerId, id);
}

function masterOf({ world, id }: Player): Person {
  const master = person(world, tieOf(world, id)?.master ?? 0);
  demand(master, ErrorCode.PetGone);
  return master;
}

/** Fights the player's master for freedom. */
export function rebel(player: Player): void {
  const { world, id } = player;
  const master = masterOf(player);
  demandTry(player, 'rebellions');
  payStamina(player);
  countTry(player, 'rebellions');
  const { uuid, result, isWon } = fight(player, player, master);
  note(world, { type: PetRecordType.Rebel, result, uuid, pet: id, master: master.role.id });
  if (isWon) endWork(world, id, PetWorkEnd.Rebal);
}

const guildOf = (who: Person) => cardOf(who).guild?.id;

/** Lets a friend or guild mate fight the player's master. Each can be asked once a day. */
export function askForHelp(player: Player, playerId: number): void {
  const { world, id } = player;
  const master = masterOf(player);
  const helper = person(world, playerId);
  demand(helper && playerId !== id && playerId !== master.role.id);
  const isMate = guildOf(player) !== undefined && guildOf(player) === guildOf(helper);
  demand(isMate || areFriends(player, id, playerId));
  demand(!askedToday(player).includes(playerId));
  demandTry(player, 'calls');
  countTry(player, 'calls');
  askedToday(player).push(playerId);
  const { uuid, result, isWon } = fight(player, helper, master);
  note(world, {
    type: PetRecordType.AskHelp,
    result,
    uuid,
    pet: id,
    master: master.role.id,
    other: playerId,
  });
  if (isWon) endWork(world, id, PetWorkEnd.AskHelp);
}

export function release({ world, id }: Player, playerId: number): void {
  demand(tieOf(world, playerId)?.master === id, ErrorCode.PetGone);
  note(world, {
    type: PetRecordType.Release,
    result: BattleOutcome.EBattleResultWin,
    pet: playerId,
    master: id,
  });
  endWork(world, playerId, PetWorkEnd.Release);
}

/** Plays a game with the player's master or pet. Returns its reward, which only the player gets. */
export function play(player: Player, playerId: number, game: number): Amount[] {
  const { world, id } = player;
  const row = FriendPetInteractLO.get(game);
  const isMaster = row?.type === PetIdentity.Master;
  const [pet, master] = isMaster ? [playerId, id] : [id, playerId];
  demand(row?.action);
  demand(tieOf(world, pet)?.master === master, ErrorCode.PetGone);
  demandTry(player, 'games');
  countTry(player, 'games');
  note(world, { type: PetRecordType.Interact, result: BattleOutcome.EBattleResultWin, game, pet, master });
  return gameTreats(row, stageOf(player), world.random()) as Amount[];
}
