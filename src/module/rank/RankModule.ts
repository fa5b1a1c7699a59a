import { RequestWaiter } from '#extension/socket/RequestWaiter';
import {
  GetCommonRank_Ranking_C2S,
  type GetCommonRankR_Ranking_S2C,
  type RankingType,
} from '#proxy/proto/RankingProto';
import { RankingProxy } from '#proxy/proxy/RankingProxy';
import { BaseModule } from '#runtime/BaseModule';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { type RankEvents, RankEventType } from './RankEventType';

type Reply = GetCommonRankR_Ranking_S2C;
type Callback = (reply: Reply | undefined) => void;

interface RankRequest {
  readonly rankType: number;
  readonly rankSubType: number;
  readonly callbacks: Callback[];
  /** Number of replies that were lost while the connection stayed open. */
  losses: number;
}

/** Default number of seconds for which a cached ranking is used. */
const CACHE_TIME = 60;
/** Number of lost replies after which a request counts as failed. */
const MAX_LOSSES = 3;

/** Requests the rankings and caches them. */
@MVCRegister
export class RankModule extends BaseModule<RankEvents> {
  static get Ins(): RankModule {
    return single(RankModule);
  }

  private readonly stored = new Map<number, { reply: Reply; rankSubType: number; since: number }>();
  /** The player's own rank in each list's last reply, which screens show until the next one arrives. */
  private readonly ownRanks = new Map<number, number | undefined>();
  /** Requests in their order. Only the first one is pending, as the server gets one at a time. */
  private queue: RankRequest[] = [];

  /** After a reconnect, repeats the request whose reply was lost with the connection. */
  override onUpdateData(): void {
    if (this.queue.length) this.send(this.queue[0]);
  }

  override onExitGame(): void {
    this.stored.clear();
    this.ownRanks.clear();
    this.queue = [];
  }

  /**
   * Calls back with a ranking: the cached one if it is younger than `cacheTime` in seconds, else a new one. Passes
   * undefined if the server doesn't reply.
   */
  getRankList(rankType: RankingType, rankSubType = 0, cacheTime = CACHE_TIME, callback?: Callback): void {
    const cached = this.stored.get(rankType);
    if (cached?.rankSubType === rankSubType && TimeMgr.timestamp - cached.since < cacheTime) {
      callback?.(cached.reply);
      return;
    }
    let request = this.queue.find((r) => r.rankType === rankType && r.rankSubType === rankSubType);
    if (!request) {
      request = { rankType, rankSubType, callbacks: [], losses: 0 };
      this.queue.push(request);
      if (this.queue.length === 1) this.send(request);
    }
    if (callback) request.callbacks.push(callback);
  }

  getLocalRankList(rankType: RankingType): Reply | undefined {
    return this.stored.get(rankType)?.reply;
  }

  /** The player's rank in the last reply, even if that list has been dropped. */
  ownRankIn(rankType: RankingType): number | undefined {
    return this.ownRanks.get(rankType);
  }

  clearLocalRankList(rankType: RankingType): void {
    this.stored.delete(rankType);
  }

  private send(request: RankRequest): void {
    const { rankType, rankSubType } = request;
    const message = Object.assign(new GetCommonRank_Ranking_C2S(), { rankType, rankSubType });
    const onReply = (reply: Reply) => {
      if (!reply.err) {
        this.stored.set(rankType, { reply, rankSubType, since: TimeMgr.timestamp });
        this.ownRanks.set(rankType, reply.selfRank?.rank);
      }
      this.finish(request, reply);
      this.dispatchEvent(RankEventType.GetRankList, message, reply);
    };
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'timeout' && ++request.losses < MAX_LOSSES) this.send(request);
      else if (reason !== 'closed' && reason !== 'unsent') this.finish(request, undefined);
    });
    // `onReply` stands first, so that the callbacks get the reply of a refusal, and not only its failure.
    RankingProxy.Ins.GetCommonRankRequest(message, [onReply, waiter]);
  }

  private finish(request: RankRequest, reply: Reply | undefined): void {
    if (this.queue[0] !== request) return;
    this.queue.shift();
    if (this.queue.length) this.send(this.queue[0]);
    for (const callback of request.callbacks) callback(reply);
  }
}
