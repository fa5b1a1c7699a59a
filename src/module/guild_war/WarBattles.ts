import { RequestGate } from '#extension/socket/RequestGate';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { GuildModule } from '#module/guild/GuildModule';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import type { BaseInfo_GameDef_S2C, GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import {
  type GetBattleDetailR_GuildWar_S2C,
  type GetBattleListR_GuildWar_S2C,
  type RoundBattleInfo_GuildWar_S2C,
  type RoundStatusInfo_GuildWar_S2C,
  type RouteBattleRecord_GuildWar_S2C,
  type StatusInfo_GuildWar_S2C,
  WarBattleInfo_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';
import { GuildWarProxy } from '#proxy/proxy/GuildWarProxy';
import { BaseModule } from '#runtime/BaseModule';
import { type GuildWarEvents, GuildWarEventType } from './types/GuildWarEventType';
import { GuildWarBattleStatus } from './types/GuildWarType';
import { isFoughtOut, roundId, WarTimes, warNow } from './WarTimes';

type Detail = GetBattleDetailR_GuildWar_S2C;

/** Seconds for which the two sides march towards each other. */
const MARCH_TIME = 6;
/** Seconds between requests for missing records. */
const RETRY_INTERVAL = 2;

const opposite: Partial<Record<BattleOutcome, BattleOutcome>> = {
  [BattleOutcome.EBattleResultWin]: BattleOutcome.EBattleResultLose,
  [BattleOutcome.EBattleResultLose]: BattleOutcome.EBattleResultWin,
};

/** The part of the war's store for the league's rounds and their battles. */
export abstract class WarBattles extends BaseModule<GuildWarEvents> {
  roundBattleInfos: readonly RoundBattleInfo_GuildWar_S2C[] = [];
  protected times = new WarTimes();
  private records: readonly RouteBattleRecord_GuildWar_S2C[] = [];
  /** Id of the round that `records` belongs to. */
  private recordsRound = 0;
  private requestedAt = 0;
  private readonly guilds = new Map<number, GuildBaseInfo_GameDef_S2C>();
  private readonly fighters = new Map<number, BaseInfo_GameDef_S2C>();
  /** Best fighters by round and guild. */
  private readonly mvps = new Map<string, readonly BaseInfo_GameDef_S2C[]>();
  /** Duels of finished battles, by round and guild. */
  private readonly details = new Map<string, Detail>();
  /** Requests for details that wait until the current one has ended. */
  private readonly queue: (() => void)[] = [];
  private readonly detailGate = new RequestGate();

  /** Requests the opponent's fighters, which the server sends only once the battle has begun. */
  protected abstract askForFighters(): void;

  // --- rounds ---

  get curRoundPhaseTiemInfo(): RoundStatusInfo_GuildWar_S2C | undefined {
    return this.times.roundAt(warNow());
  }

  getRoundDtsByRound(round: number): RoundStatusInfo_GuildWar_S2C | undefined {
    return this.times.round(round);
  }

  /** Never undefined: after the last known round it is the entry phase of the next league. */
  getCurPhaseInfoByTime(time: number): StatusInfo_GuildWar_S2C {
    return this.times.phaseAt(time);
  }

  // --- the battle of the player's guild in this round ---

  /** Duels by road; empty before the battle has begun. */
  get myRecords(): readonly RouteBattleRecord_GuildWar_S2C[] {
    return this.recordsRound === roundId(this.curRoundPhaseTiemInfo) ? this.records : [];
  }

  /** Ignores records that arrive before the battle has begun, as they belong to the round before, and empty lists. */
  takeRecords(
    records: Iterable<RouteBattleRecord_GuildWar_S2C> | undefined,
    cards?: Iterable<BaseInfo_GameDef_S2C>,
  ): void {
    const list = [...(records ?? [])];
    this.addFighters(cards);
    if (!list.length || this.getCurPhaseInfoByTime(warNow()).status < WarPhase.Battle) return;
    const others = this.myRecords.filter((old) => !list.some(({ index }) => index === old.index));
    this.records = [...others, ...list].sort((a, b) => a.index - b.index);
    this.recordsRound = roundId(this.curRoundPhaseTiemInfo);
  }

  getRouteBattleRecordByRouteIndex(route: number): RouteBattleRecord_GuildWar_S2C | undefined {
    return this.myRecords.find(({ index }) => index === route);
  }

  /**
   * State of a road's fight. While the battle's records are missing it is `Waiting`, and they are requested: the player
   * may have come late, or the reply was lost.
   */
  getRouteStatueByRouteIndex(route: number): GuildWarBattleStatus {
    const now = warNow();
    const { status, startDt } = this.getCurPhaseInfoByTime(now);
    if (status < WarPhase.Battle) return GuildWarBattleStatus.Waiting;
    if (!this.myRecords.length) {
      this.askForRecords(now);
      return GuildWarBattleStatus.Waiting;
    }
    if (status === WarPhase.Battle && now < startDt + MARCH_TIME) return GuildWarBattleStatus.Start;
    const record = this.getRouteBattleRecordByRouteIndex(route);
    const isOver = status > WarPhase.Battle || !record || isFoughtOut(record);
    return isOver ? GuildWarBattleStatus.FightEnd : GuildWarBattleStatus.Fighting;
  }

  private askForRecords(now: number): void {
    if (Math.abs(now - this.requestedAt) < RETRY_INTERVAL) return;
    this.requestedAt = now;
    GuildWarProxy.Ins.GetBattleRecordRequest([]);
    GuildWarProxy.Ins.GetBattleListRequest([]);
    this.askForFighters();
  }

  // --- all battles ---

  takeBattleList({ guildInfos, roundBattleInfos }: GetBattleListR_GuildWar_S2C): void {
    for (const guild of guildInfos) this.guilds.set(guild.id, guild);
    this.roundBattleInfos = [...roundBattleInfos];
  }

  getMyGuildBattleInfo(): WarBattleInfo_GuildWar_S2C | undefined {
    return this.getMyGuildBattleInfoByRound(this.curRoundPhaseTiemInfo?.roundNum ?? 0);
  }

  /** The battle as the player's guild sees it: on the left, with its own result. */
  getMyGuildBattleInfoByRound(round: number): WarBattleInfo_GuildWar_S2C | undefined {
    const ownId = GuildModule.Ins.playerGuild?.guildId;
    const battles = this.roundBattleInfos.find(({ round: each }) => each === round)?.battleInfos;
    const battle = battles?.find(({ left, right }) => left?.guildId === ownId || right?.guildId === ownId);
    if (!battle || battle.left?.guildId === ownId) return battle;
    const { left, right, result } = battle;
    return Object.assign(new WarBattleInfo_GuildWar_S2C(), {
      left: right,
      right: left,
      result: opposite[result as BattleOutcome] ?? result,
    });
  }

  getGuildInfo(guildId: number): GuildBaseInfo_GameDef_S2C | undefined {
    return this.guilds.get(guildId);
  }

  /** A player who appeared in the records or details of a battle. */
  getBaseInfo(playerId: number): BaseInfo_GameDef_S2C | undefined {
    return this.fighters.get(playerId);
  }

  /** Passes the duels of any guild's battle to `callback`, from the cache if possible. */
  getBattleDetailByRound(
    guildId: number,
    round: number,
    callback: (detail: Detail) => void,
    onFailure?: (failure: RequestFailure) => void,
  ): void {
    const key = `${round} ${guildId}`;
    const cached = this.details.get(key);
    if (cached) {
      this.addFighters(cached.baseInfos);
      callback(cached);
      return;
    }
    const take = (detail: Detail) => {
      this.addFighters(detail.baseInfos);
      if (this.isDecided(round)) this.details.set(key, detail);
      callback(detail);
    };
    // Only one request of this kind can be pending, so further ones are queued.
    const ask = () => {
      const waiter = new RequestWaiter<Detail>(take, onFailure);
      this.detailGate.ask(
        (args) => GuildWarProxy.Ins.GetBattleDetailRequest({ round, guildId }, [...args, waiter]),
        () => this.queue.shift()?.(),
      );
    };
    if (this.detailGate.asked.size) this.queue.push(ask);
    else ask();
    SocketMgr.Ins.tellIfOffline();
  }

  getMvpInfoByRound(round: number, guildId: number): readonly BaseInfo_GameDef_S2C[] | undefined {
    return this.mvps.get(`${round} ${guildId}`);
  }

  takeMvps(round: number, guildId: number, best: Iterable<BaseInfo_GameDef_S2C>): void {
    const list = [...best];
    if (this.isDecided(round)) this.mvps.set(`${round} ${guildId}`, list);
    this.dispatchEvent(GuildWarEventType.MvpInfoUpdate, round, guildId, list);
  }

  protected forgetBattles(): void {
    this.roundBattleInfos = [];
    this.records = [];
    this.recordsRound = 0;
    this.requestedAt = 0;
    for (const cache of [this.guilds, this.fighters, this.mvps, this.details]) cache.clear();
  }

  /** Whether the round's battle is over, so that its data can be cached. */
  private isDecided(round: number): boolean {
    const battle = this.times.round(round)?.sInfos.find(({ status }) => status === WarPhase.Battle);
    return battle !== undefined && battle.endDt <= warNow();
  }

  private addFighters(cards: Iterable<BaseInfo_GameDef_S2C> = []): void {
    for (const card of cards) this.fighters.set(card.playerId, card);
  }
}
