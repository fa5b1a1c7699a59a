import type { WebSocket } from 'ws';
import { clock } from '#runtime/Clock';
import type { Faults } from './Faults';

/** The longest delay, in milliseconds: some replies come when their requests are given up. */
const LONGEST_DELAY = 8000;
/** A frame that waits for the next one to pass it goes after this time at the latest. */
const LONGEST_HOLD = 1000;
/** A client that takes nothing loses its line once so many bytes wait for it. */
const MOST_WAITING = 4 << 20;

/** The way to one client, with all that can go wrong on it. */
export class Line {
  private silent = false;
  private readonly timers = new Set<number>();
  private passed: Uint8Array | undefined;
  /** What waits for the end of a delay. */
  private late: Uint8Array[] | undefined;

  constructor(
    private readonly socket: WebSocket,
    private readonly faults: Faults,
  ) {
    socket.on('close', () => {
      for (const timer of this.timers) clock.cancel(timer);
      this.timers.clear();
    });
  }

  /** Whether anything still goes through. */
  get isOpen(): boolean {
    return this.socket.readyState === this.socket.OPEN && !this.silent;
  }

  /** `isAsked`: it answers a request. */
  send(frame: Uint8Array, isAsked = true): void {
    if (!this.isOpen) return;
    const { faults } = this;
    const possible = ['drop', 'delay', 'duplicate', 'reorder', 'garble', 'close', 'silence'] as const;
    const fault = isAsked ? faults.pick(...possible) : faults.pickForNews(...possible);
    if (fault === 'close') this.socket.terminate();
    else if (fault === 'silence') this.silent = true;
    else if (fault === 'delay') {
      this.late ??= this.startDelay(faults.below(LONGEST_DELAY));
      this.write(frame);
    } else if (fault === 'reorder') {
      this.letPass();
      this.passed = frame;
      this.later(LONGEST_HOLD, () => this.letPass());
    } else if (fault !== 'drop') {
      this.write(fault === 'garble' ? garble(frame, faults) : frame);
      if (fault === 'duplicate') this.write(frame);
      this.letPass();
    }
  }

  /** Ends the connection after all that was sent. */
  close(code = 1000, reason = ''): void {
    this.socket.close(code, reason);
  }

  private letPass(): void {
    const frame = this.passed;
    this.passed = undefined;
    if (frame) this.write(frame);
  }

  /** Until then nothing comes: a line keeps its order. */
  private startDelay(ms: number): Uint8Array[] {
    const late: Uint8Array[] = [];
    this.later(ms, () => {
      this.late = undefined;
      for (const frame of late) this.write(frame);
    });
    return late;
  }

  private write(frame: Uint8Array): void {
    if (!this.isOpen) return;
    if (this.late) {
      this.late.push(frame);
      return;
    }
    if (this.socket.bufferedAmount > MOST_WAITING) this.socket.terminate();
    else this.socket.send(frame);
  }

  private later(ms: number, action: () => void): void {
    const timer = clock.after(ms, () => {
      this.timers.delete(timer);
      action();
    });
    this.timers.add(timer);
  }
}

/** Some bytes changed, or the end gone. */
export function garble(frame: Uint8Array, faults: Faults): Uint8Array {
  if (faults.below(3) === 0) return frame.slice(0, faults.below(frame.length));
  const copy = frame.slice();
  for (let left = 1 + faults.below(4); left > 0; left--) copy[faults.below(copy.length)] = faults.below(256);
  return copy;
}
