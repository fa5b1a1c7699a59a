import { ConstLO } from '#config/table/ConstLO';
import { FriendCansLO } from '#config/table/friends';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/gameCodes';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { CAN_PAUSE, holdingTime, MOST_CANS, openingPrice } from '#rules/friends/cans';
import { canTreats } from '#rules/friends/treats';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { own as adventureOf } from '../adventure/state';
import { showBattle } from '../battles/battles';
import { countDeed } from '../deeds';
import { type Amount, give, take } from '../entities';
import { changeFeatureTeam, featureTeam, teamRules } from '../heroes/featureTeams';
import { heroesOf } from '../heroes/state';
import type { Player } from '../Player';
import { person } from '../people/index';
import type { World } from '../World';
import { asTimePasses, sendMail } from '../world/index';
import { bookOf, friendsOf } from './book';
import { canOf, changeCan, guardOf, HOUR, heldBy, WAITS } from './cans';
import { battleOver, fightsOf, keepFight } from './fights';
import { cansInSight } from './sight';
import { capturesOf, countCapture, spendStamina } from './stamina';

/** Of a rich player: so many guard a can of his, and so many friends have something to do with it. */
const [GUARDS, FRIENDS] = [4, 4];

const guardsAt = (player: Player, level: number) => featureTeam(player, guardOf(level));

/** A hero guards one can at most. Those of cans that are gone are free again. */
function areFree(player: Player, level: number, team: readonly { readonly uuid: string }[]): boolean {
  const levels = heldBy(player.world, player.id).map(({ can }) => can.level);
  const busy = new Set(levels.flatMap((other) => guardsAt(player, other).map(({ uuid }) => uuid)));
  return !levels.includes(level) && team.every(({ uuid }) => !busy.has(uuid));
}

for (const [level, feature] of Object.entries(CAN_LEVEL_TO_MODULEID)) {
  if (feature) teamRules[feature] = (player, team) => areFree(player, Number(level), team);
}

const kept = (world: World) => bookOf({ world, server: undefined }).cans;

/** What was in a ripe can that has waited in vain goes by mail to the player who held it. */
function sendForgotten(world: World, owner: number): void {
  const { holder = 0, openDt = 0, level = 0 } = kept(world)[owner] ?? {};
  const who = holder > LAST_NEIGHBOUR ? person(world, holder) : undefined;
  if (!who || world.now < openDt + WAITS) return;
  kept(world)[owner] = { upDt: openDt + WAITS, level: 0 };
  const treats = canTreats(FriendCansLO.get(level), adventureOf(who).record, world.random());
  sendMail(who, MailType.EMailTypeReward, treats as Amount[]);
}

asTimePasses(({ world, id }) => {
  for (const [owner, { holder }] of Object.entries(kept(world))) {
    if (holder === id) sendForgotten(world, Number(owner));
  }
});

/** Takes somebody's can; whoever holds it fights for it. The stamina is gone in any case. */
export function capture(player: Player, owner: number): void {
  const { world, id } = player;
  const { now } = world;
  demand(cansInSight(player).includes(owner));
  sendForgotten(world, owner);
  const { level, upDt, holder, openDt } = canOf(world, owner);
  const isThere = level > 0 && upDt <= now && holder !== id && (!holder || openDt > now);
  demand(isThere, ErrorCode.CanGone);
  demand(heldBy(world, id).length < MOST_CANS);
  const team = guardsAt(player, level);
  demand(team.length && areFree(player, level, team));
  spendStamina(player, Number(ConstLO.get('FriendRobCansPower')?.constValue));

  const keeper = holder ? person(world, holder) : undefined;
  if (keeper) {
    const battle = battleOver(level, player, keeper);
    const { result } = showBattle(player, battle);
    keepFight(battle, [player, keeper], { owner, level, result, dt: now });
    if (result !== BattleOutcome.EBattleResultWin) return;
  }
  const totalDt = holdingTime(FriendCansLO.get(level), capturesOf(player));
  countCapture(player);
  changeCan(world, owner, { level, upDt, holder: id, openDt: now + totalDt, totalDt }, [id, holder]);
}

const heldAt = ({ world, id }: Player, level: number) => {
  const held = heldBy(world, id).find(({ can }) => can.level === level);
  demand(held, ErrorCode.CanGone);
  return held;
};

/** Opens a can that the player holds; before its time that has a price. The owner's next one comes up a while later. */
export function open(player: Player, level: number) {
  const { world, id } = player;
  const { owner, can } = heldAt(player, level);
  const row = FriendCansLO.get(level);
  const left = can.openDt - world.now;
  const clientCost = take(player, left > 0 ? [openingPrice(row, left) as Amount] : []);
  const clientReward = give(player, canTreats(row, adventureOf(player).record, world.random()) as Amount[]);
  countDeed(player, TaskDeed.FriendCanGet);
  changeCan(world, owner, { upDt: world.now + CAN_PAUSE, level: 0 }, [id]);
  return { clientReward, clientCost };
}

/** It lies at its owner's again, for anybody. */
export function giveUp(player: Player, level: number): void {
  const { world, id } = player;
  changeCan(world, heldAt(player, level).owner, { upDt: world.now, level }, [id]);
}

/** For who has everything: one can that is ripe, one that isn't, and one that he was robbed of. */
export function fillShelf(player: Player): void {
  const { world, id } = player;
  const { now } = world;
  const owners = friendsOf(player, id);
  if (owners.length < FRIENDS || heldBy(world, id).length || fightsOf(player).length) return;
  const free = heroesOf(player).heroes.filter(({ pos }) => !pos);
  const hold = (level: number, owner: number, openDt: number) => {
    const guards = free.splice(0, GUARDS).map(({ uuid }, i) => ({ uuid, pos: i + 1 }));
    changeFeatureTeam(player, guardOf(level), guards);
    changeCan(world, owner, { level, upDt: now, holder: id, openDt, totalDt: HOUR });
  };
  hold(3, owners[0], now);
  hold(2, owners[1], now + HOUR / 2);
  const robber = person(world, owners[2]);
  if (!robber) return;
  const robbery = { owner: owners[3], level: 1, dt: now };
  changeCan(world, owners[3], { level: 1, upDt: now, holder: owners[2], openDt: now + HOUR, totalDt: HOUR });
  keepFight(battleOver(1, robber, player), [robber, player], {
    ...robbery,
    result: BattleOutcome.EBattleResultWin,
  });
  keepFight(battleOver(1, player, robber), [player, robber], {
    ...robbery,
    result: BattleOutcome.EBattleResultLose,
  });
}
