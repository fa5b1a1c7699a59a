import { FishLO } from '#config/table/fishing';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { FishingOutcome, type FishingR_Fishing_S2C } from '#proxy/proto/FishingProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds for which the catch hangs in the air, or the player sees that it is gone. */
const LAST_LOOK = 1;

interface Show {
  begins(reply: FishingR_Fishing_S2C): void;
  /** The secret is out. */
  result(): void;
  ends(reply: FishingR_Fishing_S2C): void;
  /** There will be no answer, or a bad one. */
  fails(failure: RequestFailure): void;
}

/** How long something lets the player wait, and how long it tugs: the better it is, the longer. */
export function calFishingWaitTime({ costTime, result, fishingInfo }: FishingR_Fishing_S2C) {
  if (result !== FishingOutcome.Success)
    return { waitTime: (costTime * 3) / 4, pullTime: (costTime * 3) / 16 };
  const tug = (FishLO.get(fishingInfo?.fish?.code ?? 0)?.color ?? 1) / 10;
  return { waitTime: costTime * (1 - tug), pullTime: costTime * tug };
}

/** The server decides a cast at once. Here the player lives through it, one at a time. */
export class CastCycle {
  /** The answer that is being shown. */
  reply: FishingR_Fishing_S2C | undefined;
  /** Server time at which something bites. */
  biteAt = 0;
  private request: RequestWaiter | undefined;
  private isOut = false;
  private step = 0;

  constructor(private readonly show: Show) {}

  get isBusy(): boolean {
    return this.request !== undefined || this.reply !== undefined;
  }

  /** Whatever the server tells of a catch meanwhile is still a surprise. */
  get isSecret(): boolean {
    return this.isBusy && !this.isOut;
  }

  ask(): void {
    const request = new RequestWaiter(undefined, (failure) => {
      if (this.request !== request) return;
      this.request = undefined;
      this.show.fails(failure);
    });
    this.request = request;
    FishingProxy.Ins.FishingRequest([request]);
  }

  play(reply: FishingR_Fishing_S2C): void {
    this.clear();
    this.reply = reply;
    const { waitTime, pullTime } = calFishingWaitTime(reply);
    this.biteAt = TimerManager.getServerTime() + waitTime;
    this.step = TimeMgr.callLater(waitTime + pullTime, () => {
      this.isOut = true;
      this.step = TimeMgr.callLater(LAST_LOOK, () => {
        this.clear();
        this.show.ends(reply);
      });
      this.show.result();
    });
    this.show.begins(reply);
  }

  clear(): void {
    TimeMgr.remove(this.step);
    this.request = undefined;
    this.reply = undefined;
    this.isOut = false;
    this.biteAt = 0;
  }
}
