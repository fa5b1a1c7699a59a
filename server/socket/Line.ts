import type { WebSocket } from 'ws';
import { clock } from '#runtime/Clock';
import type { Faults } from './Faults';

/** Maximum simulated delay in milliseconds. It exceeds the client's timeout for requests. */
const MAX_DELAY = 8000;
/** Maximum seconds that a frame is held back for the next one to overtake it. */
const MAX_HOLD = 1;
/** Number of unsent bytes at which the connection is closed, as the client no longer reads. */
const MAX_BUFFERED = 4 << 20;

/** Sends frames to a client, with simulated faults. */
export class Line {
  private silent = false;
  private readonly timers = new Set<number>();
  /** Frame held back until the next one has been sent. */
  private heldFrame: Uint8Array | undefined;
  /** Frames waiting for the end of a delay. */
  private delayed: Uint8Array[] | undefined;

  constructor(
    private readonly socket: WebSocket,
    private readonly faults: Faults,
  ) {
    socket.on('close', () => {
      for (const timer of this.timers) clock.cancel(timer);
      this.timers.clear();
    });
  }

  /** Whether frames still reach the client. */
  get isOpen(): boolean {
    return this.socket.readyState === this.socket.OPEN && !this.silent;
  }

  /** Sends a frame: a reply or a pushed message. */
  send(frame: Uint8Array, isReply = true): void {
    if (!this.isOpen) return;
    const { faults } = this;
    const possible = ['drop', 'delay', 'duplicate', 'reorder', 'garble', 'close', 'silence'] as const;
    const fault = isReply ? faults.pick(...possible) : faults.pickForNews(...possible);
    if (fault === 'close') this.socket.terminate();
    else if (fault === 'silence') this.silent = true;
    else if (fault === 'delay') {
      this.delayed ??= this.startDelay(faults.below(MAX_DELAY) / 1000);
      this.write(frame);
    } else if (fault === 'reorder') {
      this.releaseHeld();
      this.heldFrame = frame;
      this.later(MAX_HOLD, () => this.releaseHeld());
    } else if (fault !== 'drop') {
      this.write(fault === 'garble' ? garble(frame, faults) : frame);
      if (fault === 'duplicate') this.write(frame);
      this.releaseHeld();
    }
  }

  /** Closes the connection after everything was sent. */
  close(): void {
    this.socket.close(1000);
  }

  private releaseHeld(): void {
    const frame = this.heldFrame;
    this.heldFrame = undefined;
    if (frame) this.write(frame);
  }

  /** Starts a delay, which holds all frames back so that their order is kept. Returns the list for them. */
  private startDelay(seconds: number): Uint8Array[] {
    const delayed: Uint8Array[] = [];
    this.later(seconds, () => {
      this.delayed = undefined;
      for (const frame of delayed) this.write(frame);
    });
    return delayed;
  }

  private write(frame: Uint8Array): void {
    if (!this.isOpen) return;
    if (this.delayed) {
      this.delayed.push(frame);
      return;
    }
    if (this.socket.bufferedAmount > MAX_BUFFERED) this.socket.terminate();
    else this.socket.send(frame);
  }

  private later(seconds: number, action: () => void): void {
    const timer = clock.after(seconds, () => {
      this.timers.delete(timer);
      action();
    });
    this.timers.add(timer);
  }
}

/** Damages a frame: changes some bytes or cuts its end off. */
export function garble(frame: Uint8Array, faults: Faults): Uint8Array {
  if (faults.below(3) === 0) return frame.slice(0, faults.below(frame.length));
  const copy = frame.slice();
  for (let left = 1 + faults.below(4); left > 0; left--) copy[faults.below(copy.length)] = faults.below(256);
  return copy;
}
