import { WarPhase } from '#proxy/proto/GuildProto';
import { gameServers } from '../../channel';
import { simulateGuildInSteps } from '../guild/lives';
import { guildCard } from '../guild/records';
import { guildsOf } from '../guild/state';
import type { World } from '../World';
import { inTurns } from '../world/index';
import { fightOut } from './fights';
import {
  hasPlayers,
  isNextDue,
  type League,
  lastLeague,
  leagueOf,
  warGuild,
  warState,
  warTimes,
  zoneOf,
} from './league';
import { sendRewards } from './rewards';
import { momentIn, phaseOf } from './times';

/** Zones with guilds for which players have enrolled or could have. */
function playedZones(league: League): number[] {
  const enrolled = Object.keys(league.acts).map((key) => zoneOf(league, Number(key.split(' ')[1])));
  const others = league.zones.flatMap((guilds, i) =>
    guilds.some((id) => hasPlayers(warGuild(league.world, id))) ? i + 1 : [],
  );
  return [...enrolled, ...others];
}

/** Fights all battles of these zones whose round has reached a phase. */
function* fightZones(league: League, zones: readonly number[], phase: WarPhase): Generator<void, void> {
  for (const round of league.times.rounds) {
    if (phaseOf(round, phase).startDt > league.world.now) return;
    for (const zone of new Set(zones)) {
      for (const guildId of league.zones[zone - 1] ?? []) yield* fightOut(league, round, guildId);
    }
  }
}

/** Works out the strength of all guilds in steps, before the zones of a new league are set by it. */
function* weighGuilds(world: World): Generator<void, void> {
  for (const { id: server } of gameServers) {
    const realm = { world, server };
    for (const guild of guildsOf(realm)) {
      if (hasPlayers(guild)) yield* simulateGuildInSteps(realm, guild);
      // Its last member may have left meanwhile.
      if (guild.members.length) guildCard(realm, guild);
      yield;
    }
  }
}

type ChooseZones = (league: League) => readonly number[];

function* steps(world: World, phase: WarPhase, choose: ChooseZones): Generator<void, void> {
  if (isNextDue(world)) {
    const last = lastLeague(world);
    yield* fightZones(last, playedZones(last), phase);
    yield* weighGuilds(world);
  }
  const league = leagueOf(world);
  yield* fightZones(league, [...playedZones(league), ...choose(league)], phase);
  sendRewards(world);
}

/**
 * Brings the league up to date, with all battles whose results may be shown. They are fought between other requests.
 * `choose` returns zones without players that are needed, too.
 */
export const prepare = (world: World, choose: ChooseZones = () => []): Promise<void> =>
  inTurns(world, steps(world, WarPhase.Battle, choose));

/** Start of the last phase that was handled. */
const handledPhases = new WeakMap<World, number>();

/** Continues a war with players at each new phase, so that battles are fought a minute before they are requested. */
export function continueWarAtNewPhase(world: World): void {
  if (!Object.keys(warState(world).acts).length) return;
  const { startDt } = momentIn(warTimes(world), world.now).phase;
  if (handledPhases.get(world) === startDt) return;
  handledPhases.set(world, startDt);
  continueWar(world);
}

/** Runs everything that is due in the war, without waiting for it. */
export function continueWar(world: World): void {
  inTurns(
    world,
    steps(world, WarPhase.LockTeam, () => []),
  ).catch((error: Error) => {
    world.log(`The guild war has stopped: ${error.stack}`);
  });
}
