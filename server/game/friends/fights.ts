import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { type CanRecord_Friend_S2C, NewCanRecordP_Friend_S2C } from '#proxy/proto/FriendProto';
import type { SimpleTeamInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { pickAny } from '#rules/draw/pick';
import { type Battle, newBattle, outcomeOf } from '../battles/battles';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { teamFor } from '../heroes/numberedTeams';
import { heroInfo } from '../heroRules';
import { latestOfEach } from '../latestOfEach';
import type { Player } from '../Player';
import { part } from '../part';
import { cardOf, momentsOf, type Person, person, personTeam, whoWasThere } from '../people/index';
import type { World } from '../World';
import { asTimePasses } from '../world/index';
import { neighboursLike } from './bonds';
import { bookOf, type CanFight, friendsOf } from './book';
import { canOf, changeCan, guardOf, heldBy } from './cans';

/** Fights can be watched again for so long. */
const KEPT = 7 * DAY;
const MOST = 500;
const SHOWN = 30;

/** Somebody tries to get one of a player's cans back at most so often, and never on his first day. */
const EVERY = 2 * 3600;
/** So many times as strong as the player are they, and so long they hold what they have got: he shall find it there. */
const [WEAKEST, STRONGEST] = [0.6, 1.1];
const HELD = 12 * 3600;

const own = part('FriendCanRecords', () => ({
  /** Up to then the player knows how his fights have gone. */
  seenDt: 0,
  robbedDt: 0,
}));

export const battleOver = (level: number, attacker: Person, keeper: Person): Battle =>
  newBattle(attacker.world, BattleType.EBattleTypeFriendCan, [
    personTeam(BattleSide.EBattleSideAttack, attacker, guardOf(level)),
    personTeam(BattleSide.EBattleSideDefence, keeper, guardOf(level)),
  ]);

function teamShown(who: Person, level: number): Plain<SimpleTeamInfo_GameDef_S2C> {
  const heroes = teamFor(who, guardOf(level)).map((hero) => heroInfo(who, hero));
  return {
    fightCap: heroes.reduce((sum, { fightCap }) => sum + Number(fightCap), 0),
    team: heroes.map(({ code, level, pos, starLevel, dermaCode }) => ({
      code,
      level,
      pos,
      starLevel,
      dermaCode,
    })),
  };
}

/** Whoever was attacked hears of it, or finds it later. */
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
  const recent = book.fights.filter((other) => other.dt > world.now - KEPT);
  book.fights = latestOfEach([...recent, fight], MOST, ({ ids }) => ids);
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

export const fightsOf = (player: Player) =>
  bookOf(player).fights.filter(({ ids, dt }) => ids.includes(player.id) && dt > player.world.now - KEPT);

/** A player's fights, the newest first. */
export function recordsOf(player: Player): Plain<CanRecord_Friend_S2C>[] {
  own(player).seenDt = player.world.now;
  return fightsOf(player)
    .sort((a, b) => b.dt - a.dt)
    .slice(0, SHOWN)
    .flatMap((fight) => recordOf(player.world, fight) ?? []);
}

/** Tells of the attacks that he hasn't looked at: his client marks them. */
export function tellNewFights(player: Player): void {
  const fresh = fightsOf(player).filter(({ ids, dt }) => ids[1] === player.id && dt > own(player).seenDt);
  const records = fresh.flatMap((fight) => recordOf(player.world, fight) ?? []);
  if (records.length) player.push(new NewCanRecordP_Friend_S2C(), { records });
}

/** Whose cans a player was robbed of by those who still hold them: he may get them back, whosever they are. */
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

/** Friends would like one of his cans, too; if none is strong enough for that, somebody else comes by. */
asTimePasses(function* (player, from, to) {
  const { world, role, id } = player;
  const start = Math.max(from, to - KEPT, role.createDt + DAY);
  for (const { dt, luck } of momentsOf(`robber ${id}`, EVERY, start, to)) {
    const held = heldBy(world, id).filter(({ can }) => can.openDt - can.totalDt < dt && dt < can.openDt);
    if (!held.length || dt < own(player).robbedDt + EVERY) continue;
    const like = neighboursLike(player, WEAKEST, STRONGEST);
    const friends = new Set(friendsOf(player, id));
    const known = like.filter((other) => friends.has(other.role.id));
    const robbers = whoWasThere(known.length ? known : like, dt);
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
        openDt: dt + HELD,
        totalDt: HELD,
      };
      changeCan(world, owner, taken, [id]);
    }
    keepFight(battle, [robber, player], { owner, level: can.level, result, dt });
    yield;
  }
});
