import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import type { Ending } from '#extension/socket/RequestGate';

/** How a feature reports what the player has done on the device. */
interface ReportRules<R> {
  /** Name under which the device keeps the reports. */
  readonly name: string;
  /** Must call `end` when the request has ended. */
  readonly send: (report: R, end: Ending, key: number) => void;
  /** What to send after a lost answer; undefined if the server knows the report, or wouldn't accept it any more. */
  readonly again: (report: R, key: number) => R | undefined;
}

/**
 * Reports what the player has done on the device, such as a battle, a game of skill or an advertisement. The device
 * keeps a report until the server has accepted or refused it, as the player may have to log in again, or close the
 * game. Each key has one report at a time; a new one replaces it.
 */
export class OpenReports<R> {
  /** Reports that wait for their answers, by key. */
  private readonly sent = new Map<number, R>();

  constructor(private readonly rules: ReportRules<R>) {}

  /** Whether the server hasn't answered a report yet. */
  isOpen(key = 0): boolean {
    return UserCacheMgr.Ins.hasData(this.nameOf(key));
  }

  /** What still has to be reported after a lost answer. */
  due(key = 0): R | undefined {
    const report = UserCacheMgr.Ins.getData<R>(this.nameOf(key));
    return report && this.rules.again(report, key);
  }

  /** Keeps a report that can't be sent yet, in case the game is closed before. `send` replaces it. */
  keep(report: R, key = 0): void {
    this.sent.delete(key);
    UserCacheMgr.Ins.saveData(this.nameOf(key), report);
  }

  send(report: R, key = 0): void {
    this.keep(report, key);
    this.sent.set(key, report);
    const end: Ending = (failure) => {
      if (this.sent.get(key) !== report) return;
      this.sent.delete(key);
      if (!failure || failure.reason === 'refused') this.forget(key);
    };
    this.rules.send(report, end, key);
  }

  /** Repeats a report whose answer was lost. To be called when the server's present data are known. */
  repeat(key = 0): void {
    if (!this.isOpen(key) || this.sent.has(key)) return;
    const report = this.due(key);
    if (report) this.send(report, key);
    else this.forget(key);
  }

  private forget(key: number): void {
    UserCacheMgr.Ins.removaData(this.nameOf(key));
  }

  private nameOf(key: number): string {
    return `${this.rules.name}_${key}`;
  }
}
