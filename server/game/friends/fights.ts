import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { type CanRecord_Friend_S2C, NewCanRecordP_Friend_S2C } from '#proxy/proto/FriendProto';
import type { SimpleTeamInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pickAny } from '#rules/draw/pick';
import { type Battle, outcomeOf } from '../battles/battles';
import { duel } from '../battles/challenge';
import { fightsIn, latestFights, withFight } from '../battles/fightLists';
import { RECORD_LIFETIME } from '../battles/latestOfEach';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { heroInfo, powerOf } from '../heroes/hero';
import { teamFor } from '../heroes/numberedTeams';
import type { Player } from '../Player';
import { part } from '../part';
import { cardOf, momentsOf, type Person, peopleOnlineAt, person } from '../people/index';
import type { World } from '../World';
import { asTimePasses } from '../world/index';
import { neighboursLike } from './bonds';
import { bookOf, type CanFight, friendsOf } from './book';
import { canOf, changeCan, guardOf, heldBy } from './cans';

/** Minimum seconds between neighbours' attacks on a player's cans. They begin on the player's second day. */
const ATTACK_INTERVAL = 2 * 3600;
/** Strength of these neighbours, as a factor of the player's. */
const [MIN_STRENGTH, MAX_STRENGTH] = [0.6, 1.1];
/** Seconds that they hold a captured can: long enough for the player to take it back. */
const HOLDING_TIME = 12 * 3600;

const own = part('FriendCanRecords', () => ({
  /** When the player last looked at the fights. */
  seenDt: 0,
  /** When a neighbour last attacked one of the player's cans. */
  robbedDt: 0,
}));

export const battleOver = (level: number, attacker: Person, keeper: Person): Battle =>
  duel(BattleType.EBattleTypeFriendCan, attacker, keeper, guardOf(level));

function teamShown(who: Person, level: number): Plain<SimpleTeamInfo_GameDef_S2C> {
  const heroes = teamFor(who, guardOf(level)).map((hero) => heroInfo(who, hero));
  return {
    fightCap: powerOf(heroes),
    team: heroes.map(({ code, level, pos, starLevel, dermaCode }) => ({
      code,
      level,
      pos,
      starLevel,
      dermaCode,
    })),
  };
}

/** Records a fight over a can and notifies the defender. */
export function keepFight(
  { uuid }: Battle,
  sides: readonly [attacker: Person, keeper: Person],
  { owner, level, result, dt }: Pick<CanFight, 'owner' | 'level' | 'result' | 'dt'>,
): void {
  const [attacker, keeper] = sides;
  const { world } = attacker;
  const book = bookOf(attacker);
  const teams = sides.map((who) => teamShown(who, level));
  const fight: CanFight = { uuid, dt, ids: [attacker.role.id, keeper.role.id], owner, level, result, teams };
  book.fights = withFight(book.fights, fight, world.now);
  const record = recordOf(world, fight);
  if (record) world.tell(keeper.role.id, new NewCanRecordP_Friend_S2C(), { records: [record] });
}

function recordOf(world: World, fight: CanFight): Plain<CanRecord_Friend_S2C> | undefined {
  const { uuid, dt, ids, owner, level, result, teams } = fight;
  const [attacker, keeper] = ids.map((id) => person(world, id));
  if (!attacker || !keeper) return undefined;
  return {
    cBaseInfo: cardOf(attacker),
    bBaseInfo: cardOf(keeper),
    lTeam: teams[0],
    rTeam: teams[1],
    tPlayerId: owner,
    level,
    result,
    battleUuid: uuid,
    dt,
  };
}

export const fightsOf = (player: Player) => fightsIn(bookOf(player).fights, player);

/** The messages about a player's fights, the newest first. Marks them as seen. */
export function recordsOf(player: Player): Plain<CanRecord_Friend_S2C>[] {
  own(player).seenDt = player.world.now;
  return latestFights(bookOf(player).fights, player).flatMap((fight) => recordOf(player.world, fight) ?? []);
}

/** Sends the attacks that the player hasn't seen, which the client marks as new. */
export function tellNewFights(player: Player): void {
  const unseen = fightsOf(player).filter(({ ids, dt }) => ids[1] === player.id && dt > own(player).seenDt);
  const records = unseen.flatMap((fight) => recordOf(player.world, fight) ?? []);
  if (records.length) player.push(new NewCanRecordP_Friend_S2C(), { records });
}

/** Owners of cans that were taken from the player and are still held by the robber. The player may attack these. */
export const lostCans = (player: Player): number[] => [
  ...new Set(
    fightsOf(player)
      .filter(({ ids: [robber, keeper], owner, level }) => {
        const can = canOf(player.world, owner);
        return keeper === player.id && can.holder === robber && can.level === level;
      })
      .map(({ owner }) => owner),
  ),
];

/** Neighbours attack the player's cans: friends of similar strength or, without any, others. */
asTimePasses(function* (player, from, to) {
  const { world, role, id } = player;
  const start = Math.max(from, to - RECORD_LIFETIME, role.createDt + DAY);
  for (const { dt, luck } of momentsOf(`robber ${id}`, ATTACK_INTERVAL, start, to)) {
    const held = heldBy(world, id).filter(({ can }) => can.openDt - can.totalDt < dt && dt < can.openDt);
    if (!held.length || dt < own(player).robbedDt + ATTACK_INTERVAL) continue;
    const like = neighboursLike(player, MIN_STRENGTH, MAX_STRENGTH);
    const friends = new Set(friendsOf(player, id));
    const known = like.filter((other) => friends.has(other.role.id));
    const robbers = peopleOnlineAt(known.length ? known : like, dt);
    const robber = pickAny(robbers, luck);
    if (!robber) continue;
    own(player).robbedDt = dt;
    const { owner, can } = held[Math.floor(luck * 1000) % held.length];
    const battle = battleOver(can.level, robber, player);
    const result = outcomeOf(battle);
    if (result === BattleOutcome.EBattleResultWin) {
      const taken = {
        level: can.level,
        upDt: can.upDt,
        holder: robber.role.id,
        openDt: dt + HOLDING_TIME,
        totalDt: HOLDING_TIME,
      };
      changeCan(world, owner, taken, [id]);
    }
    keepFight(battle, [robber, player], { owner, level: can.level, result, dt });
    yield;
  }
});
