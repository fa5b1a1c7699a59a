import type { Tween } from './Tween';

/** Tweens that can be stopped together. */
export class Motions {
  private readonly running = new Set<Tween>();

  get isRunning(): boolean {
    return this.running.size > 0;
  }

  /** Starts a tween. `onEnd` is called once it has ended by itself. */
  run<T extends object>(motion: Tween<T>, onEnd?: () => void): void {
    this.running.add(motion);
    motion
      .call(() => {
        this.running.delete(motion);
        onEnd?.();
      })
      .start();
  }

  stop(): void {
    for (const motion of this.running) motion.stop();
    this.running.clear();
  }
}
