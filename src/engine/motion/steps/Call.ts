import { LogMgr } from '#runtime/LogMgr';
import type { Run, Step } from './Step';

/** Calls a function and takes no time. The tween goes on even if the function fails. */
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
