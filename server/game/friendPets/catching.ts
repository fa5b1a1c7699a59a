import { constNumber } from '#config/constants';
import { FriendPetInteractLO } from '#config/table/friends';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { PetIdentity, PetRecordType, PetWorkEnd, PowerInfoP_Friend_S2C } from '#proxy/proto/FriendProto';
import { gameTreats, hasPets, openPlaces } from '#rules/friends/pets';
import { isNeighbour } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { showBattle } from '../battles/battles';
import { duel } from '../battles/challenge';
import type { Amount } from '../entities';
import { neighboursLike } from '../friends/bonds';
import { areFriends, friendsOf } from '../friends/book';
import { spendStamina, staminaOf } from '../friends/stamina';
import type { Player } from '../Player';
import { cardOf, type Person, peopleOn, person } from '../people/index';
import type { World } from '../World';
import { hasWon, type NewHappening, note } from './happenings';
import { askedToday, demandTry, petTries } from './state';
import { type Happening, masterOf, petsOf, tieOf } from './ties';
import { beginWork, endWork } from './work';

/** Number of people offered to be caught at a time. */
const OFFERED = 10;
/** Maximum number of friends and real players among them. */
const MAX_KNOWN = 3;
/** Strength of the offered neighbours, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.4, 1.2];

const stageOf = (who: Person) => adventureOf(who).section;

/** How a pet's work ends by a won event. Won catches begin work, and games change nothing. */
const endings: Partial<Record<PetRecordType, PetWorkEnd>> = {
  [PetRecordType.Rebel]: PetWorkEnd.Rebal,
  [PetRecordType.AskHelp]: PetWorkEnd.AskHelp,
  [PetRecordType.Release]: PetWorkEnd.Release,
};

/** Records an event and, if it was won, begins or ends the pet's work. Returns whether it was won. */
export function settle(world: World, news: NewHappening): boolean {
  note(world, news);
  if (!hasWon(news)) return false;
  const { type, pet, master, dt } = news;
  const reason = endings[type];
  if (reason !== undefined) endWork(world, pet, reason, dt);
  else if (type !== PetRecordType.Interact) beginWork(world, pet, master, dt);
  return true;
}

/** Whether one person may catch another. Pets can't catch their own master: they have to rebel. */
export const mayCatch = ({ world, role: { id } }: Person, pet: Person): boolean =>
  pet.role.id !== id &&
  hasPets(stageOf(pet)) &&
  tieOf(world, pet.role.id)?.master !== id &&
  tieOf(world, id)?.master !== pet.role.id;

/**
 * Fights to catch a person: against that person or, if there already is a master, against the master. Returns whether
 * the fight was won.
 */
export function fightForPet(
  catcher: Person,
  target: Person,
  fight: (attacker: Person, defender: Person) => Pick<Happening, 'uuid' | 'result'>,
  dt = catcher.world.now,
): boolean {
  const { world } = catcher;
  const pet = target.role.id;
  const rival = masterOf(world, pet);
  const alone = petsOf(world, pet).length ? PetRecordType.CatchPet3 : PetRecordType.CatchPet1;
  return settle(world, {
    type: rival ? PetRecordType.CatchPet2 : alone,
    ...fight(catcher, rival ?? target),
    dt,
    pet,
    master: catcher.role.id,
    other: rival?.role.id,
  });
}

/** A new selection of people whom the player may catch. */
export function offerPets(player: Player) {
  const { world, id } = player;
  const mayBeCaught = (other: Person) => mayCatch(player, other);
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
      const master = masterOf(world, each.role.id);
      return {
        baseInfo: cardOf(each),
        masterInfo: master && cardOf(master),
        // The friends' protocol names the master by id only.
        masterId: master?.role.id,
        petNum: petsOf(world, each.role.id).length,
      };
    }),
    lRefreshDt: world.now,
  };
}

/** Fights a battle and sends it to the player, who may be on neither side. */
function fight(player: Player, attacker: Person, defender: Person) {
  const battle = duel(BattleType.EBattleTypeFriend, attacker, defender);
  return { uuid: battle.uuid, result: showBattle(player, battle).result };
}

/** Takes the stamina for a fight. To be called last of all checks, as a refusal must cost nothing. */
function payStamina(player: Player): void {
  spendStamina(player, constNumber('FriendRobPlayerPower'));
  player.push(new PowerInfoP_Friend_S2C(), { powerInfo: staminaOf(player) });
}

/** Fights to catch a person. */
export function catchPet(player: Player, playerId: number): void {
  const { world, id } = player;
  const target = person(world, playerId);
  demand(target && mayCatch(player, target));
  demand(petsOf(world, id).length < openPlaces(stageOf(player)));
  demandTry(player, petTries.catches);
  payStamina(player);
  const isWon = fightForPet(player, target, (...sides) => fight(player, ...sides));
  if (isWon) petTries.catches.use(player);
}

function demandMaster({ world, id }: Player): Person {
  const master = masterOf(world, id);
  demand(master, ErrorCode.PetGone);
  return master;
}

/** Fights the player's master for freedom. */
export function rebel(player: Player): void {
  const master = demandMaster(player);
  demandTry(player, petTries.rebellions);
  payStamina(player);
  petTries.rebellions.use(player);
  settle(player.world, {
    type: PetRecordType.Rebel,
    ...fight(player, player, master),
    pet: player.id,
    master: master.role.id,
  });
}

const guildOf = (who: Person) => cardOf(who).guild?.id;

/** Lets a friend or guild mate fight the player's master. Each can be asked once a day. */
export function askForHelp(player: Player, playerId: number): void {
  const { world, id } = player;
  const master = demandMaster(player);
  const helper = person(world, playerId);
  demand(helper && playerId !== id && playerId !== master.role.id);
  const isMate = guildOf(player) !== undefined && guildOf(player) === guildOf(helper);
  demand(isMate || areFriends(player, id, playerId));
  demand(!askedToday(player).includes(playerId));
  demandTry(player, petTries.calls);
  petTries.calls.use(player);
  askedToday(player).push(playerId);
  settle(world, {
    type: PetRecordType.AskHelp,
    ...fight(player, helper, master),
    pet: id,
    master: master.role.id,
    other: playerId,
  });
}

export function release({ world, id }: Player, playerId: number): void {
  demand(tieOf(world, playerId)?.master === id, ErrorCode.PetGone);
  settle(world, {
    type: PetRecordType.Release,
    result: BattleOutcome.EBattleResultWin,
    pet: playerId,
    master: id,
  });
}

/** Plays a game with the player's master or pet. Returns its reward, which only the player gets. */
export function play(player: Player, playerId: number, game: number): Amount[] {
  const { world, id } = player;
  const row = FriendPetInteractLO.get(game);
  const isMaster = row?.type === PetIdentity.Master;
  const [pet, master] = isMaster ? [playerId, id] : [id, playerId];
  demand(row?.action);
  demand(tieOf(world, pet)?.master === master, ErrorCode.PetGone);
  demandTry(player, petTries.games);
  petTries.games.use(player);
  settle(world, { type: PetRecordType.Interact, result: BattleOutcome.EBattleResultWin, game, pet, master });
  return gameTreats(row, stageOf(player), world.random());
}
