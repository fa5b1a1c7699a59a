import { RequestGate } from '#extension/socket/RequestGate';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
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
import { roundId, WarTimes, warNow } from './WarTimes';

type Detail = GetBattleDetailR_GuildWar_S2C;

/** The two sides march so many seconds before they meet. */
const MARCH = 6;
/** Seconds from one question for the records to the next, as long as none is answered. */
const ASK_AGAIN = 2;

const opposite: Partial<Record<BattleOutcome, BattleOutcome>> = {
  [BattleOutcome.EBattleResultWin]: BattleOutcome.EBattleResultLose,
  [BattleOutcome.EBattleResultLose]: BattleOutcome.EBattleResultWin,
};

/** The rounds of the league and their battles: what the war's store knows of them. */
export abstract class WarBattles extends BaseModule<GuildWarEvents> {
  roundBattleInfos: readonly RoundBattleInfo_GuildWar_S2C[] = [];
  protected times = new WarTimes();
  private records: readonly RouteBattleRecord_GuildWar_S2C[] = [];
  /** The round whose records these are. */
  private recordsRound = 0;
  private askedAt = 0;
  private readonly guilds = new Map<number, GuildBaseInfo_GameDef_S2C>();
  private readonly fighters = new Map<number, BaseInfo_GameDef_S2C>();
  /** By round and guild. */
  private readonly mvps = new Map<string, readonly BaseInfo_GameDef_S2C[]>();
  /** Of battles that are over. */
  private readonly details = new Map<string, Detail>();
  private readonly wanted: (() => void)[] = [];
  private readonly questions = new RequestGate();

  /** The opponent's fighters are told only once the battle begins. */
  protected abstract askForFighters(): void;

  // --- rounds ---

  get curRoundPhaseTiemInfo(): RoundStatusInfo_GuildWar_S2C | undefined {
    return this.times.roundAt(warNow());
  }

  getRoundDtsByRound(round: number): RoundStatusInfo_GuildWar_S2C | undefined {
    return this.times.round(round);
  }

  /** Always a record: beyond the last round known it is the entry to the next league. */
  getCurPhaseInfoByTime(time: number): StatusInfo_GuildWar_S2C {
    return this.times.phaseAt(time);
  }

  // --- the own battle of this round ---

  /** The duels of the own battle, by road; none before it has begun. */
  get myRecords(): readonly RouteBattleRecord_GuildWar_S2C[] {
    return this.recordsRound === roundId(this.curRoundPhaseTiemInfo) ? this.records : [];
  }

  /** What comes before the battle belongs to the round before; what is empty came too early. */
  takeRecords(
    records: Iterable<RouteBattleRecord_GuildWar_S2C> | undefined,
    cards?: Iterable<BaseInfo_GameDef_S2C>,
  ): void {
    const list = [...(records ?? [])];
    this.meet(cards);
    if (!list.length || this.getCurPhaseInfoByTime(warNow()).status < WarPhase.Battle) return;
    const others = this.myRecords.filter((old) => !list.some(({ index }) => index === old.index));
    this.records = [...others, ...list].sort((a, b) => a.index - b.index);
    this.recordsRound = roundId(this.curRoundPhaseTiemInfo);
  }

  getRouteBattleRecordByRouteIndex(route: number): RouteBattleRecord_GuildWar_S2C | undefined {
    return this.myRecords.find(({ index }) => index === route);
  }

  /**
   * How far a road's fight has come, until the next round begins. As long as a battle's records are missing it waits,
   * and asks for them: who comes late or loses the reply gets them all the same.
   */
  getRouteStatueByRouteIndex(route: number): GuildWarBattleStatus {
    const now = warNow();
    const { status, startDt } = this.getCurPhaseInfoByTime(now);
    if (status < WarPhase.Battle) return GuildWarBattleStatus.Waiting;
    if (!this.myRecords.length) {
      this.askForRecords(now);
      return GuildWarBattleStatus.Waiting;
    }
    if (status === WarPhase.Battle && now < startDt + MARCH) return GuildWarBattleStatus.Start;
    const last = this.getRouteBattleRecordByRouteIndex(route)?.records.at(-1);
    const isOver = status > WarPhase.Battle || !last || last.battleDt <= now;
    return isOver ? GuildWarBattleStatus.FightEnd : GuildWarBattleStatus.Fighting;
  }

  private askForRecords(now: number): void {
    if (Math.abs(now - this.askedAt) < ASK_AGAIN) return;
    this.askedAt = now;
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

  /** The own guild stands on the left, and the result is its own. */
  getMyGuildBattleInfoByRound(round: number): WarBattleInfo_GuildWar_S2C | undefined {
    const own = GuildModule.Ins.playerGuild?.guildId;
    const battles = this.roundBattleInfos.find(({ round: each }) => each === round)?.battleInfos;
    const battle = battles?.find(({ left, right }) => left?.guildId === own || right?.guildId === own);
    if (!battle || battle.left?.guildId === own) return battle;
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

  /** A fighter of the last records or details. */
  getBaseInfo(playerId: number): BaseInfo_GameDef_S2C | undefined {
    return this.fighters.get(playerId);
  }

  /** The duels of any guild's battle. `onFailure` hears why there is no answer. */
  getBattleDetailByRound(
    guildId: number,
    round: number,
    callback: (detail: Detail) => void,
    onFailure?: (failure: RequestFailure) => void,
  ): void {
    const key = `${round} ${guildId}`;
    const known = this.details.get(key);
    if (known) {
      this.meet(known.baseInfos);
      callback(known);
      return;
    }
    const take = (detail: Detail) => {
      this.meet(detail.baseInfos);
      if (this.isDecided(round)) this.details.set(key, detail);
      callback(detail);
    };
    // The line takes one such question at a time.
    const ask = () => {
      const waiter = new RequestWaiter<Detail>(take, onFailure);
      this.questions.ask(
        (args) => GuildWarProxy.Ins.GetBattleDetailRequest({ round, guildId }, [...args, waiter]),
        () => this.wanted.shift()?.(),
      );
    };
    if (this.questions.isBusy) this.wanted.push(ask);
    else ask();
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
    this.askedAt = 0;
    for (const kept of [this.guilds, this.fighters, this.mvps, this.details]) kept.clear();
  }

  /** Its battle is over, so what is known of it stays true. */
  private isDecided(round: number): boolean {
    const battle = this.times.round(round)?.sInfos.find(({ status }) => status === WarPhase.Battle);
    return battle !== undefined && battle.endDt <= warNow();
  }

  private meet(cards: Iterable<BaseInfo_GameDef_S2C> = []): void {
    for (const card of cards) this.fighters.set(card.playerId, card);
  }
}
