/*
 * Measures how the client performs and rewrites one label twice a second. The update handler adds
 * up frames and script time, read turns these sums into figures, and reset starts the next span,
 * so each reading covers only the time since the last one. The handler is tied to the view's
 * events and must be removed with them, or it would go on counting.
 */
import { engine } from '#engine/Engine';
import { Label } from '#engine/text/Label';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { UpdateMgr } from '#runtime/UpdateMgr';

/** Seconds between two readings. */
const READ_INTERVAL = 0.5;
const MEGABYTE = 2 ** 20;

/** Shows frame rate, script time, draw calls, size of the assets and pending requests. */
export class GMProfilerView extends BaseView {
  override skinName = 'gm/prefabs/gm_profiler';
  override isBlockInputEvents = false;
  private readonly ui = this.parts({ figures: Label });
  private readonly counter = { onUpdate: () => this.count() };
  private startTime = 0;
  private frames = 0;
  private scriptTime = 0;
  private draws = 0;

  override addEvents(): void {
    this.reset();
    this.read();
    UpdateMgr.addUpdateHandler(this.counter);
    this.timers.every(READ_INTERVAL, this.read);
  }

  override removeEvents(): void {
    UpdateMgr.removeUpdateHandler(this.counter);
  }

  private count(): void {
    this.frames++;
    this.scriptTime += engine.scriptTime;
  }

  private reset(): void {
    this.startTime = performance.now();
    // The engine's count of draws isn't reset here, so its present value is kept and subtracted in
    // the next reading.
    this.draws = engine.draws;
    this.frames = this.scriptTime = 0;
  }

  private read(): void {
    const seconds = (performance.now() - this.startTime) / 1000;
    // 30 frames in 0.5 seconds give "60". If no time has passed, as can happen in the first
    // reading right after reset, the result is "0" instead of a division by zero.
    const perSecond = (count: number) => (seconds ? count / seconds : 0).toFixed(0);
    const figures = [
      ['frames/s', perSecond(this.frames)],
      ['script ms', (this.scriptTime / Math.max(this.frames, 1)).toFixed(1)],
      ['draws/s', perSecond(engine.draws - this.draws)],
      ['assets MB', (ResourceManager.sInstance.memoryInfo().size / MEGABYTE).toFixed(0)],
      ['requests', SocketMgr.Ins.pendingCount],
    ];
    this.ui.figures.string = figures.map((line) => line.join('  ')).join('\n');
    this.reset();
  }
}
