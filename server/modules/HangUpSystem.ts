import { HangUpLO } from '#config/table/hangUp';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { demand } from '../ErrorCode';
import { fightOn, lose, offerNext, prepareAbsence, win } from '../game/adventure/battles';
import { claimAdvert, earnAtOnce, emptyPot, hangUpInfo, welcomeGuest } from '../game/adventure/pot';
import { adventureOf } from '../game/adventure/state';
import { lightTorches, pauseTorch, resumeTorch } from '../game/adventure/torch';
import { countDeed } from '../game/deeds';
import { amountsOf, give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import { itemUses } from '../game/itemUses';
import { atLogin, Telling, workBeforeLogin } from '../game/loginInfo';
import type { Player } from '../game/Player';
import { enrich } from '../game/richPlayer';
import { withMoreGold } from '../game/vipPrivileges';
import { inTurns } from '../game/world/index';

/** Nobody taps more often in a second, with all his fingers. */
const MOST_TAPS = 50;

/** The ticket that pays some hours of earnings at once. */
const QUICK_BATTLE = 30000117;

function challengeInfo(player: Player): Plain<HangUpSystemProto.ChallengeInfo_HangUpSystem_S2C> {
  const { section, round, record, claimed, torch } = adventureOf(player);
  return { sectionId: section, round, record, targeted: [claimed], turretList: torch };
}

const all = (player: Player) => ({ challengeInfo: challengeInfo(player), hangUpInfo: hangUpInfo(player) });

/** The battles of the time away are fought now, and paid. */
function settleAbsence(player: Player) {
  const { interval, passed, reward } = fightOn(player);
  return { interval, sectionId: passed.length, clientReward: give(player, withMoreGold(player, reward)) };
}

workBeforeLogin(prepareAbsence);
atLogin((player) => {
  // The torch has rested since the last battle, even if nobody could say so.
  pauseTorch(player, adventureOf(player).foughtDt);
  resumeTorch(player);
  return { offlineHangUp: settleAbsence(player), hangUpSystemInfo: all(player) };
}, Telling.Last);

itemUses[QUICK_BATTLE] = (player, num) => give(player, earnAtOnce(player, num));

/** Every section is passed; the last rewards can still be claimed. */
enrich((player) => {
  const state = adventureOf(player);
  const last = HangUpLO.store.length;
  if (state.record >= last) return;
  Object.assign(state, { section: last, round: 1, record: last, claimed: last - 20 });
});

/** Cups are taken in their order, each once. */
function nextCup(claimed: number): HangUpLO | undefined {
  return HangUpLO.store.getValues().find(({ id, rewards }) => id > claimed && rewards?.length);
}

export default handlers(HangUpSystemProto, {
  GetHangUpSystemInfo: all,
  GetHangUpInfo: (player) => ({ hangUpInfo: hangUpInfo(player) }),

  Challenge(player) {
    offerNext(player);
    return { challengeInfo: challengeInfo(player) };
  },

  DealBattleResult(player, { result, battleUuid, livesList, clickNum }) {
    const isWon = result === BattleOutcome.EBattleResultWin;
    // A victory whose answer was lost is told once more, with its taps.
    const isNews = !isWon || adventureOf(player).offered.includes(battleUuid);
    const seconds = 1 + Math.max(0, player.world.now - adventureOf(player).foughtDt);
    const taps = Math.min(clickNum, MOST_TAPS * seconds);
    if (taps && isNews) countDeed(player, TaskDeed.HangUpSystemClickTimes, taps);
    const reward = isWon ? win(player, battleUuid, livesList) : [];
    if (!isWon) lose(player);
    offerNext(player);
    return { clientReward: give(player, withMoreGold(player, reward)), challengeInfo: challengeInfo(player) };
  },

  GetHangUpRewards(player) {
    const clientReward = give(player, emptyPot(player));
    return { clientReward, hangUpInfo: hangUpInfo(player) };
  },

  GetADHangUpRewards(player) {
    const clientReward = give(player, claimAdvert(player));
    return { clientReward, hangUpInfo: hangUpInfo(player) };
  },

  GetAchievementRewards(player, { id }) {
    const state = adventureOf(player);
    const cup = nextCup(state.claimed);
    demand(cup && id === cup.id && id <= state.record);
    state.claimed = id;
    return { clientReward: give(player, amountsOf(cup.rewards)), challengeInfo: challengeInfo(player) };
  },

  async DealOfflineHangUp(player) {
    await inTurns(player.world, prepareAbsence(player));
    return settleAbsence(player);
  },

  UseTurret(player, { code, num }) {
    const clientCost = lightTorches(player, code, num);
    return { clientCost, turret: adventureOf(player).torch };
  },
  RequestStopTurret(player) {
    const duration = pauseTorch(player);
    return { code: adventureOf(player).torch.code, duration };
  },
  RequestStartTurret(player) {
    resumeTorch(player);
    return adventureOf(player).torch;
  },

  ClickWeChatHangUpLink(player, { playerId }) {
    welcomeGuest(player, playerId);
    return {};
  },
});
