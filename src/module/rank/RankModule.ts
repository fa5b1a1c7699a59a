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

interface Wanted {
  readonly rankType: number;
  readonly rankSubType: number;
  readonly callbacks: Callback[];
}

/** Seconds for which a list is good enough where nobody says otherwise. */
const FRESH = 60;

/** The rankings as the server told them last. */
@MVCRegister
export class RankModule extends BaseModule<RankEvents> {
  static get Ins(): RankModule {
    return single(RankModule);
  }

  private readonly stored = new Map<number, { reply: Reply; rankSubType: number; since: number }>();
  /** The server is asked for one list at a time: the first one here. */
  private wanted: Wanted[] = [];

  override onExitGame(): void {
    this.stored.clear();
    this.wanted = [];
  }

  /**
   * Hands over a list: the one that is held, if it is younger than `cacheTime` in seconds, else a new one. Nothing comes
   * when the server doesn't answer.
   */
  getRankList(rankType: RankingType, rankSubType = 0, cacheTime = FRESH, callback?: Callback): void {
    const known = this.stored.get(rankType);
    if (known?.rankSubType === rankSubType && TimeMgr.timestamp - known.since < cacheTime) {
      callback?.(known.reply);
      return;
    }
    let wanted = this.wanted.find((w) => w.rankType === rankType && w.rankSubType === rankSubType);
    if (!wanted) {
      wanted = { rankType, rankSubType, callbacks: [] };
      this.wanted.push(wanted);
      if (this.wanted.length === 1) this.ask(wanted);
    }
    if (callback) wanted.callbacks.push(callback);
  }

  getLocalRankList(rankType: RankingType): Reply | undefined {
    return this.stored.get(rankType)?.reply;
  }

  clearLocalRankList(rankType: RankingType): void {
    this.stored.delete(rankType);
  }

  private ask(wanted: Wanted): void {
    const { rankType, rankSubType } = wanted;
    const request = Object.assign(new GetCommonRank_Ranking_C2S(), { rankType, rankSubType });
    const onReply = (reply: Reply) => {
      if (!reply.err) this.stored.set(rankType, { reply, rankSubType, since: TimeMgr.timestamp });
      this.finish(wanted, reply);
      this.dispatchEvent(RankEventType.GetRankList, request, reply);
    };
    const waiter = new RequestWaiter(undefined, () => this.finish(wanted, undefined));
    // A refusal is an answer, too: the callback hears it first.
    RankingProxy.Ins.GetCommonRankRequest(request, [onReply, waiter]);
  }

  private finish(wanted: Wanted, reply: Reply | undefined): void {
    if (this.wanted[0] !== wanted) return;
    this.wanted.shift();
    if (this.wanted.length) this.ask(this.wanted[0]);
    for (const callback of wanted.callbacks) callback(reply);
  }
}
