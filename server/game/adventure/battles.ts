import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import type { SBattleTeam_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { doublesOf, enemiesOf, Fight, fighterOf } from '#rules/fight/index';
import type { FighterSetup } from '#rules/fight/types';
import {
  afterDefeat,
  afterWin,
  fightAloneInSteps,
  type fightOnAlone,
  isAlone,
  isLastRound,
  type Stand,
  strengthened,
} from '#rules/growth/adventure';
import { coinsAgain, POT_LIMIT, restOfReward, roundCoins } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { offerBattle } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import { countDeed, deeds, setDeed } from '../deeds';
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
    reward.push(...pass(player, stand.stage));
    notePassed(player, 1);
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

/** What the team has done from one moment to another while its player was away. */
interface Absence extends ReturnType<typeof fightOnAlone> {
  readonly from: number;
  readonly to: number;
  /** The stage at which it found the team. */
  readonly start: number;
}
const absences = new WeakMap<Player, Absence>();

/** Fights for somebody who comes back, a stage a step. `fightOn` then tells it at once. */
export function* prepareAbsence(player: Player): Generator<void, void> {
  const { record, foughtDt: from, room } = own(player);
  const to = player.world.now;
  const { stage: start } = standOf(player);
  // His team stays the same all the time.
  let team: FighterSetup[] | undefined;
  const wins = (stage: number, strength: number) => {
    team ??= Array.from(personTeam(BattleSide.EBattleSideAttack, player).entities, fighterOf);
    return winsAlone(player, strengthened(team, strength), stage);
  };
  const absence = yield* fightAloneInSteps(standOf(player), record, to - from, wins, POT_LIMIT + room);
  absences.set(player, { ...absence, from, to, start });
}

/** What the team has done since it was last heard of. */
export function fightOn(player: Player): { interval: number; passed: readonly number[]; reward: Amount[] } {
  const state = own(player);
  const known = absences.get(player);
  // He may have been put somewhere else meanwhile.
  const isStillTrue = known?.from === state.foughtDt && known.start === standOf(player).stage;
  if (!isStillTrue) for (const _ of prepareAbsence(player));
  const { from, to, stand, passed } = absences.get(player) as Absence;
  absences.delete(player);
  const interval = Math.max(0, to - from);
  state.foughtDt = to;
  const before = standOf(player);
  if (stand.stage !== before.stage) {
    state.lives = {};
    move(player, stand);
  }
  const reward = sums(passed.flatMap((stage) => pass(player, stage)));
  if (passed.length) notePassed(player, passed.length);
  return { interval, passed, reward };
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
  return reward;
}

/** Others make much of it, so they hear of all at once. */
function notePassed(player: Player, num: number): void {
  const { record } = own(player);
  countDeed(player, TaskDeed.HangUpSystemPassSection, num);
  if (record > deeds(player, TaskDeed.HangUpSystemSection)) {
    setDeed(player, TaskDeed.HangUpSystemSection, record);
  }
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

function winsAlone({ world }: Player, heroes: readonly FighterSetup[], stage: number): boolean {
  let team = heroes;
  return [...(HangUpLO.get(stage)?.round ?? [])].every((code) => {
    const seed = Math.floor(world.random() * 2 ** 32);
    const maxRound = HangUpCreepLO.get(code)?.battleRound ?? 0;
    const present = [...team, ...enemiesOf(HangUpCreepLO.get(code))];
    const fight = new Fight({ seed, maxRound, fighters: [...present, ...doublesOf(present)] });
    const result = fight.run();
    team = team.map((hero) => ({ ...hero, life: fight.find(hero.id)?.life }));
    return result === BattleOutcome.EBattleResultWin;
  });
}
