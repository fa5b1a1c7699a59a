import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { enemiesOf, Fight, fighterOf } from '#rules/fight/index';
import {
  afterDefeat,
  afterWin,
  fightOnAlone,
  isAlone,
  isLastRound,
  type Stand,
  strengthened,
} from '#rules/growth/adventure';
import { coinsAgain, restOfReward, roundCoins } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { offerBattle } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import { countDeed, setDeed } from '../deeds';
import { type Amount, sums } from '../entities';
import type { Player } from '../Player';
import { personTeam } from '../people/team';
import { count } from './pot';
import { own } from './state';
import { burning } from './torch';

const WHOLE = 10_000;
/** So many battles that were offered for a round can still be won. */
const KEPT = 10;

const standOf = (player: Player): Stand => ({ stage: own(player).section, round: own(player).round });

/** Sends the battle of the present round. Replays of other battles are kept, these would push them out. */
export function offerNext(player: Player): void {
  const state = own(player);
  const stand = standOf(player);
  const code = HangUpLO.get(stand.stage)?.round?.get(stand.round - 1) ?? 0;
  const maxRound = HangUpCreepLO.get(code)?.battleRound;
  if (!maxRound) return;
  const team = ownTeam(player);
  if (isAlone(stand)) team.entities.clear();
  const uuid = `${player.id}-a${++state.battles}`;
  state.offered = [...state.offered.slice(1 - KEPT), uuid];
  const teams = [team, enemyTeam(HangUpCreepLO.get(code))];
  // The reply goes first: it tells what the battle is fought for.
  clock.defer(() => offerBattle(player, { uuid, type: BattleType.EBattleTypeHangUpSystem, maxRound, teams }));
}

/** Answers what a victory brings. One that is told twice brings nothing more. */
export function win(
  player: Player,
  uuid: string,
  lives: Iterable<readonly [id: number, life: number]>,
): Amount[] {
  const state = own(player);
  if (!state.offered.includes(uuid)) return [];
  state.foughtDt = player.world.now;
  const stand = standOf(player);
  const reward = coinsOf(player, stand);
  if (!isLastRound(stand)) keepLives(player, new Map(lives));
  else {
    state.lives = {};
    countDeed(player, TaskDeed.HangUpSystemPassSection);
    reward.push(...pass(player, stand.stage));
  }
  move(player, afterWin(stand));
  return sums(reward);
}

export function lose(player: Player): void {
  const state = own(player);
  if (!state.offered.length) return;
  state.foughtDt = player.world.now;
  state.lives = {};
  move(player, afterDefeat(standOf(player)));
}

/** What the team has done since it was last heard of, while its player was away. */
export function fightOn(player: Player): { interval: number; passed: readonly number[]; reward: Amount[] } {
  const state = own(player);
  const { now } = player.world;
  const interval = Math.max(0, now - state.foughtDt);
  state.foughtDt = now;
  const before = standOf(player);
  const { stand, passed } = fightOnAlone(before, state.record, interval, (stage, strength) =>
    winsAlone(player, stage, strength),
  );
  if (stand !== before) {
    state.lives = {};
    move(player, stand);
  }
  if (passed.length) countDeed(player, TaskDeed.HangUpSystemPassSection, passed.length);
  return { interval, passed, reward: sums(passed.flatMap((stage) => pass(player, stage))) };
}

/** The coins of a round that has been won. */
function coinsOf(player: Player, stand: Stand): Amount[] {
  const state = own(player);
  if (stand.stage <= state.record || stand.round <= state.paidRounds) return coinsAgain(stand.stage);
  state.paidRounds = stand.round;
  return roundCoins(stand);
}

/** The reward of a section is paid once. */
function pass(player: Player, stage: number): Amount[] {
  const state = own(player);
  if (stage <= state.record) return [];
  const reward = restOfReward(stage, state.paidRounds);
  Object.assign(state, { record: stage, paidRounds: 0 });
  setDeed(player, TaskDeed.HangUpSystemSection, stage);
  return reward;
}

function move(player: Player, { stage, round }: Stand): void {
  // Until now the pot has filled at the pace of the old section.
  count(player);
  Object.assign(own(player), { section: stage, round, offered: [] });
}

/** The team as it stands now: wounds last until the section is over, and a torch makes it stronger. */
function ownTeam(player: Player): SBattleTeam_BattleDef_S2C {
  const team = personTeam(BattleSide.EBattleSideAttack, player);
  const { lives } = own(player);
  const gains = readJson(burning(player)?.buff) ?? [];
  const all = [...team.entities];
  for (const hero of all) {
    const attributes = readJson<Record<number, number>>(hero.attr as never);
    for (const [type, gain] of gains) {
      attributes[type] = Math.round((attributes[type] ?? 0) * (1 + gain / WHOLE));
    }
    hero.attr = JSON.stringify(attributes);
    hero.life = Math.ceil(hero.lifeMax * (lives[hero.code] ?? 1));
  }
  const standing = all.filter(({ life }) => life > 0);
  if (standing.length && standing.length < all.length) {
    team.entities.clear();
    team.entities.addAll(standing);
  }
  return team;
}

function keepLives(player: Player, left: ReadonlyMap<number, number>): void {
  const { lives } = own(player);
  for (const { entityId, code, lifeMax } of ownTeam(player).entities) {
    const life = left.get(entityId);
    if (life !== undefined && lifeMax) lives[code] = Math.min(1, life / lifeMax);
  }
}

function winsAlone(player: Player, stage: number, strength: number): boolean {
  const { world } = player;
  const { entities } = personTeam(BattleSide.EBattleSideAttack, player);
  let team = strengthened(Array.from(entities, fighterOf), strength);
  return [...(HangUpLO.get(stage)?.round ?? [])].every((code) => {
    const seed = Math.floor(world.random() * 2 ** 32);
    const maxRound = HangUpCreepLO.get(code)?.battleRound ?? 0;
    const fight = new Fight({ seed, maxRound, fighters: [...team, ...enemiesOf(HangUpCreepLO.get(code))] });
    const result = fight.run();
    team = team.map((hero) => ({ ...hero, life: fight.find(hero.id)?.life }));
    return result === BattleOutcome.EBattleResultWin;
  });
}
