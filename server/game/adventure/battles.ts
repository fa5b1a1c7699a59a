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
  isBossStage,
  isLastRound,
  type Stand,
  strengthened,
} from '#rules/growth/adventure';
import { coinsAgain, POT_LIMIT, restOfReward, roundCoins } from '#rules/growth/earnings';
import { clock } from '#runtime/Clock';
import { readJson } from '#runtime/readJson';
import { offerBattle } from '../battles/battles';
import { enemyTeam } from '../battles/teams';
import { type Amount, sums } from '../entities';
import type { Player } from '../Player';
import { personTeam } from '../people/team';
import { countDeed, deeds, setDeed } from '../tasks/deeds';
import { asTimePasses } from '../world/index';
import { updatePot } from './pot';
import { adventureOf } from './state';
import { burning } from './torch';

/** Torch gains are given in ten-thousandths. */
const GAIN_UNIT = 10_000;
/** Number of battles offered for a round whose victory still counts. */
const MAX_OFFERED = 10;

const standOf = (player: Player): Stand => ({
  stage: adventureOf(player).section,
  round: adventureOf(player).round,
});

/** Sends the battle of the current round. It isn't archived: there are too many of these. */
export function offerNext(player: Player): void {
  const state = adventureOf(player);
  const stand = standOf(player);
  const code = HangUpLO.get(stand.stage)?.round?.get(stand.round - 1) ?? 0;
  const maxRound = HangUpCreepLO.get(code)?.battleRound;
  if (!maxRound) return;
  const team = ownTeam(player);
  if (isAlone(stand)) team.entities.clear();
  const uuid = `${player.id}-a${++state.battles}`;
  state.offered = [...state.offered.slice(1 - MAX_OFFERED), uuid];
  const teams = [team, enemyTeam(HangUpCreepLO.get(code))];
  // After the reply, which tells the client the round that the battle belongs to.
  clock.after(0, () =>
    offerBattle(player, { uuid, type: BattleType.EBattleTypeHangUpSystem, maxRound, teams }),
  );
}

/** Players who have come back and whose absence isn't settled yet. */
const returning = new WeakSet<Player>();
asTimePasses((player) => {
  if (!player.isOnline) returning.add(player);
});

/** A returning client may first report a battle from before the absence, which must still be settled after that. */
function noteFight(player: Player): void {
  if (!returning.has(player)) adventureOf(player).foughtDt = player.world.now;
}

/**
 * Leads the team back to a boss whom it had beaten before an absence. To be called with each reported battle: the client
 * may have had no connection for the report, and the team has lost to the boss meanwhile.
 */
export function returnToBoss(player: Player, uuid: string): void {
  const { missedBoss, record } = adventureOf(player);
  const { stage, offered } = missedBoss;
  if (stage <= record || !offered.includes(uuid)) return;
  move(player, { stage, round: 1 });
  adventureOf(player).offered = offered;
}

/** Moves the team on after a victory and returns its reward. A victory reported twice counts once. */
export function win(
  player: Player,
  uuid: string,
  lives: Iterable<readonly [id: number, life: number]>,
): Amount[] {
  const state = adventureOf(player);
  if (!state.offered.includes(uuid)) return [];
  noteFight(player);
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
  const state = adventureOf(player);
  if (!state.offered.length) return;
  noteFight(player);
  state.lives = {};
  move(player, afterDefeat(standOf(player)));
}

/** Result of the fights that the team has won by itself while the player was away. */
interface Absence extends ReturnType<typeof fightOnAlone> {
  readonly from: number;
  readonly to: number;
  /** The team's stage at the beginning of the absence. */
  readonly start: number;
}
const absences = new WeakMap<Player, Absence>();

/** Simulates the fights of an absence, one stage a step. `fightOn` then uses the result. */
export function* prepareAbsence(player: Player): Generator<void, void> {
  const { record, foughtDt: from, room } = adventureOf(player);
  const to = player.world.now;
  const { stage: start } = standOf(player);
  // Built once: the team can't change during the absence.
  let team: FighterSetup[] | undefined;
  const wins = (stage: number, strength: number) => {
    team ??= Array.from(personTeam(BattleSide.EBattleSideAttack, player).entities, fighterOf);
    return winsAlone(player, strengthened(team, strength), stage);
  };
  const absence = yield* fightAloneInSteps(standOf(player), record, to - from, wins, POT_LIMIT + room);
  absences.set(player, { ...absence, from, to, start });
}

/** Functions that are called when the team has passed stages during an absence that began at `from`. */
export const afterAbsence: ((player: Player, from: number) => void)[] = [];

/** Applies the fights since the team's last one, and returns the stages passed and their reward. */
export function fightOn(player: Player): { interval: number; passed: readonly number[]; reward: Amount[] } {
  const state = adventureOf(player);
  const known = absences.get(player);
  // A test command may have moved the team since the simulation.
  const isStillTrue = known?.from === state.foughtDt && known.start === standOf(player).stage;
  if (!isStillTrue) for (const _ of prepareAbsence(player));
  const { from, to, stand, passed } = absences.get(player) as Absence;
  absences.delete(player);
  returning.delete(player);
  const interval = Math.max(0, to - from);
  state.foughtDt = to;
  const before = standOf(player);
  if (stand.stage !== before.stage) {
    if (isBossStage(before.stage)) state.missedBoss = { stage: before.stage, offered: state.offered };
    state.lives = {};
    move(player, stand);
  }
  const reward = sums(passed.flatMap((stage) => pass(player, stage)));
  if (passed.length) {
    notePassed(player, passed.length);
    for (const hook of afterAbsence) hook(player, from);
  }
  return { interval, passed, reward };
}

/** Coins for a won round: less if it was won before. */
function coinsOf(player: Player, stand: Stand): Amount[] {
  const state = adventureOf(player);
  if (stand.stage <= state.record || stand.round <= state.paidRounds) return coinsAgain(stand.stage);
  state.paidRounds = stand.round;
  return roundCoins(stand);
}

/** Marks a stage as passed. Returns its reward, or nothing if it was passed before. */
function pass(player: Player, stage: number): Amount[] {
  const state = adventureOf(player);
  if (stage <= state.record) return [];
  const reward = restOfReward(stage, state.paidRounds);
  Object.assign(state, { record: stage, paidRounds: 0 });
  return reward;
}

/** Counts passed stages for tasks and activities, in one call since each call notifies many listeners. */
function notePassed(player: Player, num: number): void {
  const { record } = adventureOf(player);
  countDeed(player, TaskDeed.HangUpSystemPassSection, num);
  if (record > deeds(player, TaskDeed.HangUpSystemSection)) {
    setDeed(player, TaskDeed.HangUpSystemSection, record);
  }
}

function move(player: Player, { stage, round }: Stand): void {
  // The time until now is paid at the old stage's rate.
  updatePot(player);
  Object.assign(adventureOf(player), { section: stage, round, offered: [] });
}

/** The team with the wounds of the stage's earlier rounds and the torch's bonus. */
function ownTeam(player: Player): SBattleTeam_BattleDef_S2C {
  const team = personTeam(BattleSide.EBattleSideAttack, player);
  const { lives } = adventureOf(player);
  const gains = readJson(burning(player)?.buff);
  const heroes = [...team.entities];
  for (const hero of heroes) {
    const attributes = readJson<Record<number, number>>(hero.attr as never);
    for (const [type, gain] of gains) {
      attributes[type] = Math.round((attributes[type] ?? 0) * (1 + gain / GAIN_UNIT));
    }
    hero.attr = JSON.stringify(attributes);
    hero.life = Math.ceil(hero.lifeMax * (lives[hero.code] ?? 1));
  }
  const survivors = heroes.filter(({ life }) => life > 0);
  if (survivors.length && survivors.length < heroes.length) {
    team.entities.clear();
    team.entities.addAll(survivors);
  }
  return team;
}

function keepLives(player: Player, left: ReadonlyMap<number, number>): void {
  const { lives } = adventureOf(player);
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
