import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import type { Ending } from '#extension/socket/RequestGate';
import { isLost, RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { AI_TORCH_ENTITY_ID, BattleAIMode, BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BATTLE_TORCH_GUIDE_POS, campOf, placeOf } from '#framework/battle/data/places';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { OpenReports } from '#module/common/OpenReports';
import { LostAnswers } from '#module/net/LostAnswers';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import type { ChallengeInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import type { Stand } from '#rules/growth/adventure';
import { TimeMgr } from '#runtime/TimeMgr';
import type { HangUpModule } from './HangUpModule';
import { HangupBattleData } from './HangupBattleData';
import { prepareBattle } from './prepareBattle';
import { RoundType, roundTypeOf } from './RoundType';
import { reportStart, reportWin } from './reportWin';

const ADVENTURE = BattleType.EBattleTypeHangUpSystem;
/** Seconds without a battle, counted by frames, after which it is requested again. */
const RETRY_DELAY = 8;
/** Seconds after which a battle counts as stuck. */
const BATTLE_TIMEOUT = 600;

interface BattleReport {
  readonly result: number;
  readonly clickNum: number;
  readonly battleUuid?: string;
  readonly livesList?: Readonly<Record<number, number>>;
}

/**
 * Keeps the endless series of battles going. The server sends the next battle when the result of the last one was
 * reported; the loop repeats reports and requests that got lost.
 */
export class AdventureLoop {
  readonly data = new HangupBattleData();
  /** Stage and round of the current battle. */
  private stand: Stand = { stage: 0, round: 0 };
  private readonly victories = new OpenReports<BattleReport>({
    name: 'AdventureVictory',
    send: (report, end) =>
      this.report(report, (failure) => {
        if (isLost(failure)) LostAnswers.Ins.isVictoryLost = true;
        end(failure);
      }),
    // The server knows by the battle's uuid whether it has paid.
    again: (report) => report,
  });
  /** Missing table rows that were already logged. */
  private readonly loggedErrors = new Set<string>();

  constructor(private readonly store: HangUpModule) {}

  /** Whether the server's reply to the last victory, with its reward, is still missing. */
  get isUnconfirmed(): boolean {
    return this.victories.isOpen();
  }

  /** Requests a battle. */
  challenge(): void {
    if (SocketMgr.Ins.isConnecting()) HangUpSystemProxy.Ins.ChallengeRequest([]);
  }

  /** Requests the next battle. An unconfirmed victory is reported again, which also brings the next battle. */
  next(): void {
    this.data.reset();
    if (this.victories.isOpen()) this.victories.repeat();
    else this.challenge();
  }

  /** Starts the current round again, as the team or its torch has changed. */
  restart(): void {
    if (BattleModule.Ins.getBattleByUUID(this.data.uuid)) this.next();
  }

  /** Restarts if the server's stage or round has changed while there was no connection. */
  follow({ sectionId, round }: Pick<ChallengeInfo_HangUpSystem_S2C, 'sectionId' | 'round'>): void {
    const isSame = this.stand.stage === sectionId && this.stand.round === round;
    if (!isSame) this.restart();
  }

  /** Requests another battle if none comes or the current one is stuck. Called in each frame. */
  watch(dt: number): void {
    const { data } = this;
    if (!data.uuid) {
      data.timeout += dt;
      // Without a connection, the request is sent as soon as it is back.
      if (data.timeout > RETRY_DELAY && SocketMgr.Ins.isConnecting()) this.next();
    } else if (data.startDt && TimeMgr.timestamp - data.startDt > BATTLE_TIMEOUT) this.next();
  }

  /** Starts a battle that the server has sent. */
  receive(uuid: string): void {
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    const { challengeInfo: progress, torochEnableCode: torch } = this.store;
    if (!battle || !progress) return;
    const { data } = this;
    data.reset();
    data.uuid = uuid;
    data.startDt = TimeMgr.timestamp;
    const stand = { stage: progress.sectionId, round: progress.round };
    this.stand = stand;
    reportStart(stand);
    const section = HangUpLO.get(stand.stage);
    const creeps = HangUpCreepLO.get(section?.round?.get(stand.round - 1) ?? 0);
    if (!section || !creeps) {
      this.logMissing(`No monsters for section ${stand.stage}, round ${stand.round}`);
      return;
    }
    const torchEnd = progress.turretList?.endDt ?? 0;
    const { sectionType } = section;
    const roundType = roundTypeOf(stand.stage, stand.round);
    prepareBattle(battle, { stand, roundType, sectionType, creeps, torch, torchEnd });
    const { rolePos } = this.store;
    if (battle.aiMode === BattleAIMode.GUIDE) Object.assign(rolePos, BATTLE_TORCH_GUIDE_POS);
    else placeOf(AI_TORCH_ENTITY_ID, ADVENTURE, BattleCampPosType.Left, rolePos);
    BattleMgr.Ins.startBattle(ADVENTURE);
    this.dropOthers(battle);
  }

  /** Handles the end of a battle. Returns true if the same battle is played again. */
  finish(uuid: string): boolean {
    if (this.store.debugReplay) {
      BattleMgr.Ins.replayBattle(uuid);
      return true;
    }
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    // Another battle has replaced this one.
    if (!battle || uuid !== this.data.uuid) return false;
    const clickNum = this.store.takeClicks();
    this.data.reset();
    const { result } = battle;
    if (result !== BattleOutcome.EBattleResultWin) {
      this.report({ result, clickNum });
      this.store.setbacks.add();
      return false;
    }
    // Reported first, so that an error in a screen can't prevent it.
    this.victories.send({ result, clickNum, battleUuid: uuid, livesList: livesOf(battle) });
    if (roundTypeOf(this.stand.stage, this.stand.round) === RoundType.Boss) this.celebrate(battle);
    reportWin(this.stand);
    return false;
  }

  clear(): void {
    this.data.reset();
    this.loggedErrors.clear();
  }

  private report(report: BattleReport, end: Ending = () => {}): void {
    if (SocketMgr.Ins.isConnecting()) {
      HangUpSystemProxy.Ins.DealBattleResultRequest(report, [new RequestWaiter(() => end(), end)]);
    } else end({ reason: 'unsent' });
  }

  private celebrate(battleVo: BattleVo): void {
    const { stage: sectionID, round } = this.stand;
    const { uuid } = battleVo;
    this.store.moments.celebrate({ sectionID, round, uuid, battleVo });
    this.store.rememberPass(sectionID);
  }

  /** Removes replaced battles, which would otherwise stay in memory. */
  private dropOthers({ uuid }: BattleVo): void {
    for (const other of BattleModule.Ins.battles) {
      if (other.battleType === ADVENTURE && other.uuid !== uuid) BattleModule.Ins.removeBattle(other.uuid);
    }
  }

  private logMissing(message: string): void {
    if (this.loggedErrors.has(message)) return;
    this.loggedErrors.add(message);
    this.store.logError(message);
  }
}

/** Remaining life of the player's own fighters, by id. */
function livesOf({ entityLifeResult }: BattleVo): Record<number, number> {
  const ownFighters = [...entityLifeResult].filter(([id]) => campOf(id) === BattleSide.EBattleSideAttack);
  return Object.fromEntries(ownFighters);
}
