import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import { Attempts } from '#runtime/Attempts';
import { clock } from '#runtime/Clock';
import { Timers } from '#runtime/Timers';

/** Maximum number of attempts for a request that gets no answer. */
const MAX_TRIES = 4;
/** Seconds until a request is sent again. */
const RETRY_DELAY = 2;
/** Seconds between two requests for single activities. */
const REQUEST_INTERVAL = 0.01;

/** Stands for the list of activities among the codes whose data are still to come. */
const LIST = 0;

/** Requests the player's data in the announced activities: all at once, and the missing ones one by one. */
export class DataPulls {
  /** Activities that are never requested one by one. */
  private readonly exclusiveGetDataCodes: readonly number[] = [ActivityType.Redeem];
  /** Activities still to be requested one by one, starting with the last. */
  private waitToGetData: number[] = [];
  /** Activities whose data haven't arrived since they were announced. */
  private havntGetData: number[] = [];
  private readonly timers = new Timers(this);
  /** Requests from before `clear` aren't sent again. */
  private readonly rounds = new Attempts();

  constructor(private readonly onAllThere: () => void) {}

  add(code: number): void {
    this.waitToGetData.push(code);
    this.havntGetData.push(code);
  }

  /** Stops waiting for an activity's data, because they have arrived or never will. */
  end(code: number): void {
    if (drop(this.havntGetData, code) && !this.havntGetData.length) this.onAllThere();
  }

  /** Requests the list of activities. */
  askList(): void {
    this.havntGetData.push(LIST);
    this.ask((args) => ActivityProxy.Ins.GetActivityListRequest(args));
  }

  /** The list has arrived, and the data of its activities are still to be requested. */
  takeList(codes: readonly number[]): void {
    this.askAll(codes);
    this.end(LIST);
  }

  askAll(codes: readonly number[]): void {
    if (!codes.length) return;
    this.ask(
      (args) => ActivityProxy.Ins.GetCommonActivityInfoListRequest({ codes }, args),
      // If this request fails, the data are requested one by one.
      () => this.start(),
    );
  }

  /** The activity's data have arrived with the others, and needn't be requested alone. */
  answered(code: number): void {
    drop(this.waitToGetData, code);
  }

  /** Starts to request the data one by one, unless that is under way. */
  start(): void {
    if (!this.timers.has(this.askNext)) this.timers.every(REQUEST_INTERVAL, this.askNext, clock);
  }

  clear(): void {
    this.rounds.begin();
    this.timers.end();
    this.waitToGetData = [];
    this.havntGetData = [];
  }

  private askNext(): void {
    for (;;) {
      const code = this.waitToGetData.pop();
      if (code === undefined) {
        this.timers.stop(this.askNext);
        return;
      }
      if (!this.exclusiveGetDataCodes.includes(code)) {
        this.ask(
          (args) => ActivityProxy.Ins.GetCommonActivityInfoRequest({ code }, [{ code }, ...args]),
          () => this.end(code),
        );
        return;
      }
      this.end(code);
    }
  }

  /** Sends a request until it is answered, at most `tries` times. `onEnd` is called if there will be no answer. */
  private ask(send: (args: unknown[]) => void, onEnd = () => {}, tries = MAX_TRIES): void {
    const onFailure = this.rounds.bind(({ reason }: RequestFailure) => {
      if (reason === 'refused' || tries <= 1) onEnd();
      else this.timers.after(RETRY_DELAY, () => this.ask(send, onEnd, tries - 1), clock);
    });
    send([new RequestWaiter(undefined, onFailure)]);
  }
}

/** Removes the code from the list, and returns whether it was there. */
function drop(list: number[], code: number): boolean {
  const place = list.indexOf(code);
  if (place >= 0) list.splice(place, 1);
  return place >= 0;
}
