import { ConstLO } from '#config/table/ConstLO';
import { HangUpLO } from '#config/table/hangUp';
import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { demand } from '../ErrorCode';
import { type Amount, amountsOf, asRecords, give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';

const own = part('HangUpSystem', ({ createDt }) => ({
  section: 1,
  /** Within the section, from 1. */
  round: 1,
  /** The best section reached. */
  record: 1,
  /** The section whose reward was claimed last. */
  claimed: 0,
  /** The earnings run from here, in server seconds. */
  since: createDt,
}));

/** The earnings stop after so many seconds. */
const LIMIT = 12 * 3600;
const LEAST_CLAIM = 60;
/** So much of what a stage gives comes in with each beat. */
const SHARE = 0.1;

const beat = () => Number(ConstLO.get('HangUpSystemCD')?.constValue) || 60;

/** What has come in until now. */
function earned(player: Player): Amount[] {
  const { section, since } = own(player);
  const beats = Math.floor(Math.min(player.world.now - since, LIMIT) / beat());
  return amountsOf(HangUpLO.get(section)?.passRewards)
    .map(([type, code, num]): Amount => [type, code, Math.floor(num * SHARE * beats)])
    .filter(([, , num]) => num > 0);
}

function hangUpInfo(player: Player): Plain<HangUpSystemProto.HangUpInfo_HangUpSystem_S2C> {
  const hangUpRewards = asRecords(earned(player));
  return { hangUpRewards, hangUpLGDt: own(player).since, hangUpLimit: LIMIT };
}

function challengeInfo(player: Player): Plain<HangUpSystemProto.ChallengeInfo_HangUpSystem_S2C> {
  const { section, round, record, claimed } = own(player);
  return { sectionId: section, round, record, targeted: [claimed] };
}

const all = (player: Player) => ({ challengeInfo: challengeInfo(player), hangUpInfo: hangUpInfo(player) });

atLogin((player) => ({
  hangUpSystemInfo: all(player),
  // Nobody fights on in the player's absence yet.
  offlineHangUp: { interval: player.world.now - player.role.seenDt, sectionId: 0 },
}));

export default handlers(HangUpSystemProto, {
  GetHangUpSystemInfo: all,
  GetHangUpInfo: (player) => ({ hangUpInfo: hangUpInfo(player) }),

  GetHangUpRewards(player) {
    const state = own(player);
    demand(player.world.now - state.since >= LEAST_CLAIM);
    const clientReward = give(player, earned(player));
    state.since = player.world.now;
    return { clientReward, hangUpInfo: hangUpInfo(player) };
  },

  /** Each reward once, in their order. */
  GetAchievementRewards(player, { id }) {
    const state = own(player);
    const rewards = amountsOf(HangUpLO.get(id)?.rewards);
    demand(id > state.claimed && id < state.section && rewards.length);
    state.claimed = id;
    return { clientReward: give(player, rewards), challengeInfo: challengeInfo(player) };
  },
});
