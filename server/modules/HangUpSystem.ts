import { HangUpLO } from '#config/table/hangUp';
import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { afterClaim, claimable, earn, LEAST_CLAIM, POT_LIMIT, type Pot } from '#rules/growth/earnings';
import { demand } from '../ErrorCode';
import { amountsOf, asRecords, give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { atLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { enrich } from '../game/richPlayer';

const own = part('HangUpSystem', ({ createDt }) => ({
  section: 1,
  /** Within the section, from 1. */
  round: 1,
  /** The best section reached. */
  record: 1,
  /** The section whose reward was claimed last. */
  claimed: 0,
  /** The earnings run from here, in server seconds, and are counted until there. */
  since: createDt,
  counted: createDt,
  pot: {} as Pot,
}));

const MINUTE = 60;

/** Counts what has come in until now. To be called before the section changes, too. */
function count(player: Player) {
  const state = own(player);
  const from = Math.max(state.counted, state.since - MINUTE);
  const minutes = Math.floor((Math.min(player.world.now, state.since + POT_LIMIT) - from) / MINUTE);
  if (minutes > 0) {
    state.pot = earn(state.pot, state.section, minutes);
    state.counted = from + minutes * MINUTE;
  }
  return state;
}

function hangUpInfo(player: Player): Plain<HangUpSystemProto.HangUpInfo_HangUpSystem_S2C> {
  const { pot, since } = count(player);
  return { hangUpRewards: asRecords(claimable(pot)), hangUpLGDt: since, hangUpLimit: POT_LIMIT };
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

/** Every section is passed; the last rewards can still be claimed. */
enrich((player) => {
  const state = own(player);
  const last = HangUpLO.store.length;
  if (state.record >= last) return;
  Object.assign(state, { section: last, round: 1, record: last, claimed: last - 20 });
});

export default handlers(HangUpSystemProto, {
  GetHangUpSystemInfo: all,
  GetHangUpInfo: (player) => ({ hangUpInfo: hangUpInfo(player) }),

  GetHangUpRewards(player) {
    const { now } = player.world;
    const state = count(player);
    demand(now - state.since >= LEAST_CLAIM);
    const clientReward = give(player, claimable(state.pot));
    state.pot = afterClaim(state.pot);
    // A minute that has begun goes on; what a full pot has missed is gone.
    state.counted = Math.max(state.counted, now - MINUTE + 1);
    state.since = now;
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
