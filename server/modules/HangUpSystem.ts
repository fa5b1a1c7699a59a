import { HangUpLO } from '#config/table/hangUp';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import * as HangUpSystemProto from '#proxy/proto/HangUpSystemProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { demand } from '../ErrorCode';
import { fightOn, lose, offerNext, prepareAbsence, returnToBoss, win } from '../game/adventure/battles';
import { claimAdvert, earnAtOnce, emptyPot, hangUpInfo, welcomeGuest } from '../game/adventure/pot';
import { adventureOf } from '../game/adventure/state';
import { lightTorches, pauseTorch, resumeTorch } from '../game/adventure/torch';
import { itemUses } from '../game/bag/itemUses';
import { enrich } from '../game/dev/richPlayer';
import { amountsOf, give } from '../game/entities';
import { handlers, type Plain } from '../game/handlers';
import type { Player } from '../game/Player';
import { atLogin, Telling } from '../game/player/loginInfo';
import { changePrivileges } from '../game/player/privileges';
import { withMoreGold } from '../game/recharge/vipPrivileges';
import { countDeed } from '../game/tasks/deeds';
import { inTurns } from '../game/world/index';

/** More taps than this aren't counted, as no player is that fast. */
const MAX_TAPS_PER_SECOND = 50;

/** The ticket that pays some hours of earnings at once. */
const QUICK_BATTLE_TICKET = 30000117;

function challengeInfo(player: Player): Plain<HangUpSystemProto.ChallengeInfo_HangUpSystem_S2C> {
  const { section, round, record, claimed, torch } = adventureOf(player);
  return { sectionId: section, round, record, targeted: [claimed], turretList: torch };
}

const adventureInfo = (player: Player) => ({
  challengeInfo: challengeInfo(player),
  hangUpInfo: hangUpInfo(player),
});

/** Fights the battles of the player's absence, and gives their rewards. */
function settleAbsence(player: Player) {
  const { interval, passed, reward } = fightOn(player);
  return { interval, sectionId: passed.length, clientReward: give(player, withMoreGold(player, reward)) };
}

atLogin((player) => {
  // The torch doesn't burn while the client is closed, even if the client couldn't report its end.
  pauseTorch(player, adventureOf(player).foughtDt);
  resumeTorch(player);
  return { offlineHangUp: settleAbsence(player), hangUpSystemInfo: adventureInfo(player) };
}, Telling.Last);

itemUses[QUICK_BATTLE_TICKET] = (player, num) => give(player, earnAtOnce(player, num));

/** Players who start with everything have passed all sections, with the last rewards unclaimed. */
enrich('HangUpSystem', (player) => {
  const state = adventureOf(player);
  const last = HangUpLO.store.length;
  if (state.record >= last) return;
  // The stage opens cards that they own.
  changePrivileges(player, () => {
    Object.assign(state, { section: last, round: 1, record: last, claimed: last - 20 });
  });
});

/** The next achievement whose reward can be claimed. They are claimed in order. */
function nextAchievement(claimed: number): HangUpLO | undefined {
  return HangUpLO.store.getValues().find(({ id, rewards }) => id > claimed && rewards?.length);
}

export default handlers(HangUpSystemProto, {
  GetHangUpSystemInfo: adventureInfo,
  GetHangUpInfo: (player) => ({ hangUpInfo: hangUpInfo(player) }),

  Challenge(player) {
    offerNext(player);
    return { challengeInfo: challengeInfo(player) };
  },

  DealBattleResult(player, { result, battleUuid, livesList, clickNum }) {
    const isWon = result === BattleOutcome.EBattleResultWin;
    if (isWon) returnToBoss(player, battleUuid);
    // After a lost reply the client reports the victory and its taps again; the taps only count once.
    const isNews = !isWon || adventureOf(player).offered.includes(battleUuid);
    const seconds = 1 + player.world.now - adventureOf(player).foughtDt;
    const taps = Math.min(clickNum, MAX_TAPS_PER_SECOND * seconds);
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
    const achievement = nextAchievement(state.claimed);
    demand(achievement && id === achievement.id && id <= state.record);
    state.claimed = id;
    return {
      clientReward: give(player, amountsOf(achievement.rewards)),
      challengeInfo: challengeInfo(player),
    };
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
