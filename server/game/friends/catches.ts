import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { PetMasterP_Friend_S2C, type PetPlayerInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { isShortId } from '#rules/friends/shortId';
import { demand } from '../../ErrorCode';
import { showBattle } from '../battles/battles';
import { duel } from '../battles/challenge';
import { constNumber } from '../constants';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, everywhere, type Person, person } from '../people/index';
import type { World } from '../World';
import { neighboursLike } from './bonds';
import { bookOf } from './book';
import { spendStamina } from './stamina';

/** Number of neighbours offered to be caught. */
const OFFERED = 10;
/** Their strength, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.4, 1.2];
/** Maximum number of people whom a player can have caught at a time. */
const MAX_CAUGHT = 3;

const mastersOf = (world: World) => bookOf(everywhere(world)).masters;

const cardsOf = (world: World, ids: readonly number[]): Plain<PetPlayerInfo_Friend_S2C>[] =>
  ids.flatMap((id) => person(world, id) ?? []).map((other) => ({ baseInfo: cardOf(other) }));

const caughtBy = (world: World, id: number): number[] =>
  Object.entries(mastersOf(world))
    .filter(([pet, master]) => master === id && person(world, Number(pet)))
    .map(([pet]) => Number(pet));

/** Those whom a person has caught, and the one who has caught him. */
export const catchesOf = (world: World, id: number) => ({
  petPlayers: cardsOf(world, caughtBy(world, id)),
  master: cardsOf(world, [mastersOf(world)[id] ?? 0])[0],
});

export function offerCatches(player: Player) {
  const { world } = player;
  const like = neighboursLike(player, MIN_STRENGTH, MAX_STRENGTH);
  const start = Math.floor(world.random() * like.length);
  const offered = [...like.slice(start), ...like.slice(0, start)].slice(0, OFFERED);
  const petInfos = offered.map((other) => ({
    baseInfo: cardOf(other),
    masterId: mastersOf(world)[other.role.id] ?? 0,
  }));
  return { petInfos, lRefreshDt: world.now };
}

/** Fights a person and sends the battle to the player. Returns whether he has won. */
function winsAgainst(player: Player, other: Person): boolean {
  const battle = duel(BattleType.EBattleTypeFriend, player, other);
  return showBattle(player, battle).result === BattleOutcome.EBattleResultWin;
}

/** Sends these players the new state of their catches. */
function tell(world: World, ...ids: readonly (number | undefined)[]): void {
  for (const id of ids) if (id) world.tell(id, new PetMasterP_Friend_S2C(), catchesOf(world, id));
}

export function catchPlayer(player: Player, id: number): void {
  const { world } = player;
  const masters = mastersOf(world);
  const other = person(world, id);
  demand(other && id !== player.id && isShortId(id));
  demand(
    masters[id] !== player.id && masters[player.id] !== id && caughtBy(world, player.id).length < MAX_CAUGHT,
  );
  spendStamina(player, constNumber('FriendRobPlayerPower'));
  if (!winsAgainst(player, other)) return;
  const before = masters[id];
  masters[id] = player.id;
  tell(world, id, before);
}

export function breakFree(player: Player): void {
  const { world, id } = player;
  const masters = mastersOf(world);
  const master = person(world, masters[id] ?? 0);
  demand(master);
  if (!winsAgainst(player, master)) return;
  delete masters[id];
  tell(world, master.role.id);
}

export function release(player: Player, id: number): void {
  const { world } = player;
  demand(mastersOf(world)[id] === player.id);
  delete mastersOf(world)[id];
  tell(world, id);
}
