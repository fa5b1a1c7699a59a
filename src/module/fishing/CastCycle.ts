import { FishLO } from '#config/table/fishing';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { FishingOutcome, type FishingR_Fishing_S2C } from '#proxy/proto/FishingProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { Timers } from '#runtime/Timers';

/** Seconds for which the result of a cast is shown before the cast ends. */
const RESULT_TIME = 1;

/** Callbacks for the steps of a cast. */
interface CastListener {
  begins(reply: FishingR_Fishing_S2C): void;
  /** The catch comes out of the water, or is lost. */
  result(): void;
  ends(reply: FishingR_Fishing_S2C): void;
  /** The request was refused or stays unanswered. */
  fails(failure: RequestFailure): void;
}

/** Seconds until the bite, and seconds for which the fish pulls: the better its quality, the longer. */
export function calFishingWaitTime({ costTime, result, fishingInfo }: FishingR_Fishing_S2C) {
  if (result !== FishingOutcome.Success)
    return { waitTime: (costTime * 3) / 4, pullTime: (costTime * 3) / 16 };
  const pullShare = (FishLO.get(fishingInfo?.fish?.code ?? 0)?.color ?? 1) / 10;
  return { waitTime: costTime * (1 - pullShare), pullTime: costTime * pullShare };
}

/** Plays one cast at a time. The server has decided it already; this times the wait, the bite and the result. */
export class CastCycle {
  /** The server's reply to the cast that is being shown. */
  reply: FishingR_Fishing_S2C | undefined;
  /** Server time of the bite. */
  biteAt = 0;
  private request: RequestWaiter | undefined;
  private isResultShown = false;
  private readonly timers = new Timers(this);

  constructor(private readonly listener: CastListener) {}

  get isBusy(): boolean {
    return this.request !== undefined || this.reply !== undefined;
  }

  /** Whether the catch must stay hidden, as the cast's result hasn't been shown yet. */
  get isResultHidden(): boolean {
    return this.isBusy && !this.isResultShown;
  }

  ask(): void {
    const request = new RequestWaiter(undefined, (failure) => {
      if (this.request !== request) return;
      this.request = undefined;
      this.listener.fails(failure);
    });
    this.request = request;
    FishingProxy.Ins.FishingRequest([request]);
  }

  play(reply: FishingR_Fishing_S2C): void {
    this.clear();
    this.reply = reply;
    const { waitTime, pullTime } = calFishingWaitTime(reply);
    this.biteAt = TimerManager.getServerTime() + waitTime;
    this.timers.after(waitTime + pullTime, () => {
      this.isResultShown = true;
      this.timers.after(RESULT_TIME, () => {
        this.clear();
        this.listener.ends(reply);
      });
      this.listener.result();
    });
    this.listener.begins(reply);
  }

  clear(): void {
    this.timers.end();
    this.request = undefined;
    this.reply = undefined;
    this.isResultShown = false;
    this.biteAt = 0;
  }
}
