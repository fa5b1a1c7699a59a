import { ConstLO } from '#config/table/ConstLO';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { PetMasterP_Friend_S2C, type PetPlayerInfo_Friend_S2C } from '#proxy/proto/FriendProto';
import { isShortId } from '#rules/friends/shortId';
import { demand } from '../../ErrorCode';
import { newBattle, showBattle } from '../battles/battles';
import type { Plain } from '../handlers';
import type { Player } from '../Player';
import { cardOf, type Person, person, personTeam } from '../people/index';
import type { World } from '../World';
import { neighboursLike } from './bonds';
import { bookOf } from './book';
import { spendStamina } from './stamina';

/** Whom a player may catch: so many, and so many times as strong as he. */
const OFFERED = 10;
const [WEAKEST, STRONGEST] = [0.4, 1.2];
const MOST = 3;

const mastersOf = (world: World) => bookOf({ world, server: undefined }).masters;

const cardsOf = (world: World, ids: readonly number[]): Plain<PetPlayerInfo_Friend_S2C>[] =>
  ids.flatMap((id) => person(world, id) ?? []).map((other) => ({ baseInfo: cardOf(other) }));

const caughtBy = (world: World, id: number): number[] =>
  Object.entries(mastersOf(world))
    .filter(([pet, master]) => master === id && person(world, Number(pet)))
    .map(([pet]) => Number(pet));

/** Whom somebody has caught, and who has caught him. */
export const catchesOf = (world: World, id: number) => ({
  petPlayers: cardsOf(world, caughtBy(world, id)),
  master: cardsOf(world, [mastersOf(world)[id] ?? 0])[0],
});

export function offerCatches(player: Player) {
  const { world } = player;
  const like = neighboursLike(player, WEAKEST, STRONGEST);
  const start = Math.floor(world.random() * like.length);
  const offered = [...like.slice(start), ...like.slice(0, start)].slice(0, OFFERED);
  const petInfos = offered.map((other) => ({
    baseInfo: cardOf(other),
    masterId: mastersOf(world)[other.role.id] ?? 0,
  }));
  return { petInfos, lRefreshDt: world.now };
}

function isWon(player: Player, other: Person): boolean {
  const teams = [
    personTeam(BattleSide.EBattleSideAttack, player),
    personTeam(BattleSide.EBattleSideDefence, other),
  ];
  const battle = newBattle(player.world, BattleType.EBattleTypeFriend, teams);
  return showBattle(player, battle).result === BattleOutcome.EBattleResultWin;
}

/** Those who have caught or lost somebody, and he himself. */
function tell(world: World, ...ids: readonly (number | undefined)[]): void {
  for (const id of ids) if (id) world.tell(id, new PetMasterP_Friend_S2C(), catchesOf(world, id));
}

export function catchPlayer(player: Player, id: number): void {
  const { world } = player;
  const masters = mastersOf(world);
  const other = person(world, id);
  demand(other && id !== player.id && isShortId(id));
  demand(masters[id] !== player.id && masters[player.id] !== id && caughtBy(world, player.id).length < MOST);
  spendStamina(player, Number(ConstLO.get('FriendRobPlayerPower')?.constValue));
  if (!isWon(player, other)) return;
  const before = masters[id];
  masters[id] = player.id;
  tell(world, id, before);
}

export function breakFree(player: Player): void {
  const { world, id } = player;
  const masters = mastersOf(world);
  const master = person(world, masters[id] ?? 0);
  demand(master);
  if (!isWon(player, master)) return;
  delete masters[id];
  tell(world, master.role.id);
}

export function release(player: Player, id: number): void {
  const { world } = player;
  demand(mastersOf(world)[id] === player.id);
  delete mastersOf(world)[id];
  tell(world, id);
}
