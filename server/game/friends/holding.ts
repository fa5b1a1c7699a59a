import { constNumber } from '#config/constants';
import { FriendCansLO } from '#config/table/friends';
import { CAN_LEVEL_TO_MODULEID } from '#core/constant/gameCodes';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { MailType } from '#proxy/proto/MailProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { CAN_PAUSE, holdingTime, MAX_CANS, openingPrice } from '#rules/friends/cans';
import { canTreats } from '#rules/friends/treats';
import { isNeighbour } from '../../accounts/Accounts';
import { demand, ErrorCode } from '../../ErrorCode';
import { adventureOf } from '../adventure/state';
import { showBattle } from '../battles/battles';
import { CLOCK_TOLERANCE } from '../days';
import { give, take } from '../entities';
import { changeFeatureTeam, featureTeam, teamRules } from '../heroes/featureTeams';
import { heroesOf } from '../heroes/state';
import type { Player } from '../Player';
import { everywhere, person } from '../people/index';
import { countDeed } from '../tasks/deeds';
import type { World } from '../World';
import { asTimePasses, sendMail } from '../world/index';
import { bookOf, friendsOf } from './book';
import { canOf, changeCan, guardOf, HOUR, heldBy, RIPE_TIME } from './cans';
import { battleOver, fightsOf, keepFight } from './fights';
import { cansInSight } from './sight';
import { capturesOf, countCapture, spendStamina } from './stamina';

/** Number of heroes who guard a can in `fillShelf`. */
const GUARDS = 4;
/** Number of friends that `fillShelf` needs. */
const NEEDED_FRIENDS = 4;

const guardsAt = (player: Player, level: number) => featureTeam(player, guardOf(level));

/** Whether no hero of a team already guards another can that the player holds. */
function areFree(player: Player, level: number, team: readonly { readonly uuid: string }[]): boolean {
  const levels = heldBy(player.world, player.id).map(({ can }) => can.level);
  const busy = new Set(levels.flatMap((other) => guardsAt(player, other).map(({ uuid }) => uuid)));
  return !levels.includes(level) && team.every(({ uuid }) => !busy.has(uuid));
}

for (const [level, feature] of Object.entries(CAN_LEVEL_TO_MODULEID)) {
  if (feature) teamRules[feature] = (player, team) => areFree(player, Number(level), team);
}

const cansOf = (world: World) => bookOf(everywhere(world)).cans;

/** Mails the content of a can that wasn't opened in time to the player who held it. */
function sendForgotten(world: World, owner: number): void {
  const { holder = 0, openDt = 0, level = 0 } = cansOf(world)[owner] ?? {};
  const who = isNeighbour(holder) ? undefined : person(world, holder);
  if (!who || world.now < openDt + RIPE_TIME) return;
  cansOf(world)[owner] = { upDt: openDt + RIPE_TIME, level: 0 };
  const treats = canTreats(FriendCansLO.get(level), adventureOf(who).record, world.random());
  sendMail(who, MailType.EMailTypeReward, treats);
}

asTimePasses(({ world, id }) => {
  for (const [owner, { holder }] of Object.entries(cansOf(world))) {
    if (holder === id) sendForgotten(world, Number(owner));
  }
});

/** Takes a can, after a victory over its holder if it has one. Costs stamina in any case. */
export function capture(player: Player, owner: number): void {
  const { world, id } = player;
  const { now } = world;
  demand(cansInSight(player).includes(owner), ErrorCode.CanGone);
  sendForgotten(world, owner);
  const { level, upDt, holder, openDt } = canOf(world, owner);
  demand(level > 0 && upDt <= now && holder !== id, ErrorCode.CanGone);
  demand(!holder || openDt > now, ErrorCode.CanReady);
  demand(heldBy(world, id).length < MAX_CANS);
  const team = guardsAt(player, level);
  demand(team.length && areFree(player, level, team));
  spendStamina(player, constNumber('FriendRobCansPower'));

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

/** The can of this level that the player holds. */
const heldAt = ({ world, id }: Player, level: number) => {
  const held = heldBy(world, id).find(({ can }) => can.level === level);
  demand(held, ErrorCode.CanGone);
  return held;
};

/** Opens a can that the player holds; before it is ripe for a price. The owner's next can appears after a pause. */
export function open(player: Player, level: number) {
  const { world, id } = player;
  const { owner, can } = heldAt(player, level);
  const row = FriendCansLO.get(level);
  const left = can.openDt - world.now - CLOCK_TOLERANCE;
  const clientCost = take(player, left > 0 ? [openingPrice(row, left)] : []);
  const clientReward = give(player, canTreats(row, adventureOf(player).record, world.random()));
  countDeed(player, TaskDeed.FriendCanGet);
  changeCan(world, owner, { upDt: world.now + CAN_PAUSE, level: 0 }, [id]);
  return { clientReward, clientCost };
}

/** Gives a can back, so that others can take it. */
export function giveUp(player: Player, level: number): void {
  const { world, id } = player;
  changeCan(world, heldAt(player, level).owner, { upDt: world.now, level }, [id]);
}

/** For trying the game out: gives a player one ripe can, one that isn't ripe, and one that was taken from them. */
export function fillShelf(player: Player): void {
  const { world, id } = player;
  const { now } = world;
  const owners = friendsOf(player, id);
  if (owners.length < NEEDED_FRIENDS || heldBy(world, id).length || fightsOf(player).length) return;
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
