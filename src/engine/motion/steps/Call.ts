import { LogMgr } from '#runtime/LogMgr';
import type { Run, Step } from './Step';

/** Calls a function and takes no time. A fault in it doesn't keep the rest from running. */
export class Call implements Step {
  constructor(private readonly handler: () => void) {}

  begin(): void {}

  advance(seconds: number, _run: Run): number {
    try {
      this.handler();
    } catch (error) {
      LogMgr.logError('A call of a tween failed', error);
    }
    return seconds;
  }
}
