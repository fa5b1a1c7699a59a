import { clock } from '#runtime/Clock';

/** Seconds between two updates of the figures. */
const UPDATE_INTERVAL = 0.5;

/** Shows frames per second, script time per frame and draws per second in a corner of the page. */
export class StatsOverlay {
  private readonly box = document.createElement('div');
  private readonly timer = clock.every(UPDATE_INTERVAL, () => this.write());
  private since = performance.now();
  private frames = 0;
  private scriptTime = 0;
  private draws = 0;

  constructor(parent: HTMLElement) {
    this.box.style.cssText =
      'position:fixed;left:0;bottom:0;padding:2px 6px;pointer-events:none;white-space:pre;' +
      'font:12px/1.3 monospace;color:#fff;background:#0009';
    parent.appendChild(this.box);
  }

  /** To be called after each frame. */
  count(scriptTime: number, isDrawn: boolean): void {
    this.frames++;
    this.scriptTime += scriptTime;
    if (isDrawn) this.draws++;
  }

  close(): void {
    clock.cancel(this.timer);
    this.box.remove();
  }

  private write(): void {
    const now = performance.now();
    const seconds = (now - this.since) / 1000;
    const script = this.scriptTime / Math.max(this.frames, 1);
    const figures = [this.frames / seconds, script, this.draws / seconds].map((figure) => figure.toFixed(1));
    this.box.textContent = `frames/s ${figures[0]}\nscript ms ${figures[1]}\ndraws/s ${figures[2]}`;
    this.since = now;
    this.frames = this.scriptTime = this.draws = 0;
  }
}
