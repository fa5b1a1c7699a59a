import { WarPhase } from '#proxy/proto/GuildProto';
import { gameServers } from '../../channel';
import { livesOn } from '../guild/lives';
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

/** In which players have fought, or could have. */
function playedZones(league: League): number[] {
  const enrolled = Object.keys(league.acts).map((key) => zoneOf(league, Number(key.split(' ')[1])));
  const others = league.zones.flatMap((guilds, i) =>
    guilds.some((id) => hasPlayers(warGuild(league.world, id))) ? i + 1 : [],
  );
  return [...enrolled, ...others];
}

/** All battles of these zones that have come to this phase. */
function* fightZones(league: League, zones: readonly number[], phase: WarPhase): Generator<void, void> {
  for (const round of league.times.rounds) {
    if (phaseOf(round, phase).startDt > league.world.now) return;
    for (const zone of new Set(zones)) {
      for (const guildId of league.zones[zone - 1] ?? []) yield* fightOut(league, round, guildId);
    }
  }
}

/** The zones of a new league follow from the strength of all guilds. */
function* weighGuilds(world: World): Generator<void, void> {
  for (const { id: server } of gameServers) {
    const realm = { world, server };
    for (const guild of guildsOf(realm)) {
      if (hasPlayers(guild)) yield* livesOn(realm, guild);
      guildCard(realm, guild);
      yield;
    }
  }
}

type Choose = (league: League) => readonly number[];

function* steps(world: World, phase: WarPhase, choose: Choose): Generator<void, void> {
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
 * Fulfilled once the league stands as it should at this moment, with all battles whose end may be known: they are fought
 * between requests, so that only those wait who ask for them. `choose`: zones in which nobody plays.
 */
export const prepare = (world: World, choose: Choose = () => []): Promise<void> =>
  inTurns(world, steps(world, WarPhase.Battle, choose));

/** The phase that somebody has seen last. */
const seen = new WeakMap<World, number>();

/** Once players take part all goes on by itself, and battles are fought a minute before anybody asks for them. */
export function letWarGoOn(world: World): void {
  if (!Object.keys(warState(world).acts).length) return;
  const { startDt } = momentIn(warTimes(world), world.now).phase;
  if (seen.get(world) === startDt) return;
  seen.set(world, startDt);
  goOn(world);
}

/** All that is due happens by itself. */
export function goOn(world: World): void {
  inTurns(
    world,
    steps(world, WarPhase.LockTeam, () => []),
  ).catch((error: Error) => {
    world.log(`The guild war has stopped: ${error.stack}`);
  });
}
