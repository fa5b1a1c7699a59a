import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { AI_TORCH_ENTITY_ID, BattleAIMode, BattleCampPosType } from '#framework/battle/data/BattleClientDef';
import { BATTLE_TORCH_GUIDE_POS, campOf, placeOf } from '#framework/battle/data/places';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleOutcome, BattleSide, BattleType } from '#proxy/proto/BattleProto';
import type { ChallengeInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import type { Stand } from '#rules/growth/adventure';
import { TimeMgr } from '#runtime/TimeMgr';
import { dressBattle } from './dressBattle';
import type { HangUpModule } from './HangUpModule';
import { HangupBattleData } from './HangupBattleData';
import { RoundType, roundTypeOf } from './RoundType';
import { reportStart, reportWin } from './reportWin';

const ADVENTURE = BattleType.EBattleTypeHangUpSystem;
/** Seconds of frames after which a battle that doesn't come is asked for again. */
const PATIENCE = 8;
/** Seconds after which a battle has got stuck. */
const LONGEST = 600;

interface Report {
  readonly result: number;
  readonly clickNum: number;
  readonly battleUuid?: string;
  readonly livesList?: Readonly<Record<number, number>>;
}

/**
 * Keeps the endless battle going. The server sends the next one when it hears how the last one ended; whatever gets
 * lost on the way, the loop asks again.
 */
export class AdventureLoop {
  readonly data = new HangupBattleData();
  /** What the present battle is fought for. */
  private stand: Stand = { stage: 0, round: 0 };
  /** A victory of which the server may not have heard. */
  private unheard: Report | undefined;
  /** What the tables lack is told once. */
  private readonly missed = new Set<string>();

  constructor(private readonly store: HangUpModule) {}

  /** The server has yet to tell what the last victory brings. */
  get isUnheard(): boolean {
    return this.unheard !== undefined;
  }

  /** Asks for a battle. */
  challenge(): void {
    if (SocketMgr.Ins.isConnecting()) HangUpSystemProxy.Ins.ChallengeRequest([]);
  }

  /** There is no battle: the server hears of the last victory once more, which also brings the next one. */
  next(): void {
    this.data.reset();
    if (this.unheard) this.report(this.unheard);
    else this.challenge();
  }

  /** The team or its torch has changed, so the round begins anew. */
  restart(): void {
    if (BattleModule.Ins.getBattleByUUID(this.data.uuid)) this.next();
  }

  /** The server may have moved the team on while the line was gone: the present battle leads nowhere then. */
  follow({ sectionId, round }: Pick<ChallengeInfo_HangUpSystem_S2C, 'sectionId' | 'round'>): void {
    const isSame = this.stand.stage === sectionId && this.stand.round === round;
    if (!isSame) this.restart();
  }

  /** In each frame. */
  watch(dt: number): void {
    const { data } = this;
    if (!data.uuid) {
      data.timeout += dt;
      // Without a line there is nobody to ask; as soon as it is back, there is.
      if (data.timeout > PATIENCE && SocketMgr.Ins.isConnecting()) this.next();
    } else if (data.startDt && TimeMgr.timestamp - data.startDt > LONGEST) this.next();
  }

  /** A battle has come. */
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
      this.tellMissing(`Nobody waits in section ${stand.stage}, round ${stand.round}`);
      return;
    }
    const torchEnd = progress.turretList?.endDt ?? 0;
    const { sectionType } = section;
    const roundType = roundTypeOf(stand.stage, stand.round);
    dressBattle(battle, { stand, roundType, sectionType, creeps, torch, torchEnd });
    const { rolePos } = this.store;
    if (battle.aiMode === BattleAIMode.GUIDE) Object.assign(rolePos, BATTLE_TORCH_GUIDE_POS);
    else placeOf(AI_TORCH_ENTITY_ID, ADVENTURE, BattleCampPosType.Left, rolePos);
    BattleMgr.Ins.startBattle(ADVENTURE);
    this.dropOthers(battle);
  }

  /** A battle is over. Answers true when it shall be played once more. */
  finish(uuid: string): boolean {
    if (this.store.debugReplay) {
      BattleMgr.Ins.replayBattle(uuid);
      return true;
    }
    const battle = BattleModule.Ins.getBattleByUUID(uuid);
    // One that has been given up since counts no more.
    if (!battle || uuid !== this.data.uuid) return false;
    const clickNum = this.store.takeClicks();
    this.data.reset();
    const { result } = battle;
    if (result !== BattleOutcome.EBattleResultWin) {
      this.report({ result, clickNum });
      this.store.setbacks.add();
      return false;
    }
    // The report comes first: no screen may keep the server from hearing of it.
    this.report({ result, clickNum, battleUuid: uuid, livesList: livesOf(battle) });
    if (roundTypeOf(this.stand.stage, this.stand.round) === RoundType.Boss) this.celebrate(battle);
    reportWin(this.stand);
    return false;
  }

  clear(): void {
    this.data.reset();
    this.unheard = undefined;
    this.missed.clear();
  }

  private report(report: Report): void {
    const isWon = report.battleUuid !== undefined;
    if (isWon) this.unheard = report;
    if (!SocketMgr.Ins.isConnecting()) return;
    const forget = () => {
      if (this.unheard === report) this.unheard = undefined;
    };
    const waiter = new RequestWaiter(forget, ({ reason }) => {
      if (reason === 'refused') forget();
    });
    HangUpSystemProxy.Ins.DealBattleResultRequest(report, [waiter]);
  }

  private celebrate(battleVo: BattleVo): void {
    const { stage: sectionID, round } = this.stand;
    const { uuid } = battleVo;
    this.store.moments.celebrate({ sectionID, round, uuid, battleVo });
    this.store.rememberPass(sectionID);
  }

  /** Battles that were given up would stay for ever. */
  private dropOthers({ uuid }: BattleVo): void {
    for (const other of BattleModule.Ins.battles) {
      if (other.battleType === ADVENTURE && other.uuid !== uuid) BattleModule.Ins.removeBattle(other.uuid);
    }
  }

  private tellMissing(what: string): void {
    if (this.missed.has(what)) return;
    this.missed.add(what);
    this.store.logError(what);
  }
}

/** What is left of the player's own fighters. */
function livesOf({ entityLifeResult }: BattleVo): Record<number, number> {
  const own = [...entityLifeResult].filter(([id]) => campOf(id) === BattleSide.EBattleSideAttack);
  return Object.fromEntries(own);
}
