import type { Tween } from './Tween';

/** Tweens that can be stopped together. */
export class Motions {
  private readonly running = new Set<Tween>();

  get isRunning(): boolean {
    return this.running.size > 0;
  }

  run<T extends object>(motion: Tween<T>): void {
    this.running.add(motion.call(() => this.running.delete(motion)).start());
  }

  stop(): void {
    for (const motion of this.running) motion.stop();
    this.running.clear();
  }
}
