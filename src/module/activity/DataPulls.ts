import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ActivityProxy } from '#proxy/proxy/ActivityProxy';
import { clock } from '#runtime/Clock';

/** A lost question is asked again, so often in all. */
const TRIES = 4;
/** Milliseconds until then, and between two requests for single ones. */
const [PAUSE, PACE] = [2000, 10];

/** Fetches the players' data of the activities that were announced: all at once, and what is left one by one. */
export class DataPulls {
  /** Never asked for one by one. */
  private readonly exclusiveGetDataCodes: readonly number[] = [ActivityType.Redeem];
  /** Still to be asked for one by one, the last first. */
  private waitToGetData: number[] = [];
  /** Whose data haven't come since they were announced. */
  private havntGetData: number[] = [];
  private timer = 0;
  private again = 0;
  /** Rises when the player leaves: what was asked for before no longer counts. */
  private round = 0;

  constructor(private readonly onAllThere: () => void) {}

  add(code: number): void {
    this.waitToGetData.push(code);
    this.havntGetData.push(code);
  }

  /** The data have come, or never will: nobody waits for them any longer. */
  end(code: number): void {
    if (drop(this.havntGetData, code) && !this.havntGetData.length) this.onAllThere();
  }

  /** Asks for the whole list of activities. */
  askList(): void {
    this.ask((args) => ActivityProxy.Ins.GetActivityListRequest(args));
  }

  askAll(codes: readonly number[]): void {
    if (!codes.length) return;
    this.ask(
      (args) => ActivityProxy.Ins.GetCommonActivityInfoListRequest({ codes }, args),
      // Whatever was lost is asked for by itself.
      () => this.start(),
    );
  }

  /** These have come with the others. */
  answered(code: number): void {
    drop(this.waitToGetData, code);
  }

  /** Begins to ask one by one, unless it does already. */
  start(): void {
    this.timer ||= clock.every(PACE, () => this.askNext());
  }

  clear(): void {
    this.round++;
    this.stop();
    clock.cancel(this.again);
    this.waitToGetData = [];
    this.havntGetData = [];
  }

  private stop(): void {
    clock.cancel(this.timer);
    this.timer = 0;
  }

  private askNext(): void {
    for (;;) {
      const code = this.waitToGetData.pop();
      if (code === undefined) {
        this.stop();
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

  /** Asks until there is an answer, a few times. `onEnd` is told when there will be none. */
  private ask(send: (args: unknown[]) => void, onEnd = () => {}, tries = TRIES): void {
    const { round } = this;
    const onFailure = ({ reason }: RequestFailure) => {
      if (round !== this.round) return;
      if (reason === 'refused' || tries <= 1) onEnd();
      else this.again = clock.after(PAUSE, () => this.ask(send, onEnd, tries - 1));
    };
    send([new RequestWaiter(undefined, onFailure)]);
  }
}

/** Takes one away; answers whether there was any. */
function drop(list: number[], code: number): boolean {
  const place = list.indexOf(code);
  if (place >= 0) list.splice(place, 1);
  return place >= 0;
}
