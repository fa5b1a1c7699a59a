import { LogMgr } from '#runtime/LogMgr';
import type { BehaviorTree } from './BehaviorTree';

export enum BtParserStatusType {
  Waiting = 0,
  Active = 1,
  Complete = 2,
}

/** What `advance` answers while a node still has something to do. */
export const GOES_ON = -1;

/**
 * A step in the course of a battle. It lives once: it begins with the first time it is given, and ends by its own time,
 * never by a load or an animation alone, or when the tree drops it.
 */
export abstract class BaseNode {
  /** A node that is over before its time sets this itself. */
  _status = BtParserStatusType.Waiting;
  tree!: BehaviorTree;
  private isRunning = false;

  /**
   * Lets seconds of the battle pass. Answers how many of them are left when it has ended, which belong to the next
   * node, or `GOES_ON`.
   */
  advance(dt: number): number {
    let rest = dt;
    try {
      if (this._status === BtParserStatusType.Waiting) {
        this._status = BtParserStatusType.Active;
        this.isRunning = true;
        this.onBegin();
      }
      if (this.isActive) {
        rest = this.onAdvance(dt);
        if (rest < 0 && this.isActive) return GOES_ON;
      }
    } catch (error) {
      // The battle goes on without it.
      LogMgr.logError(`${this.constructor.name} failed and ends`, error);
    }
    this.end(true);
    return Math.max(rest, 0);
  }

  /** Ends it, wherever it stands: nobody waits for it any more. */
  drop(): void {
    this.end(false);
  }

  /** About how many seconds it takes. */
  getCostTime(): number {
    return 0;
  }

  protected get isActive(): boolean {
    return this._status === BtParserStatusType.Active;
  }

  protected onBegin(): void {}

  /** As `advance`. */
  protected abstract onAdvance(dt: number): number;

  /** Once, if it has begun: by itself, or because it was dropped. */
  protected onEnd(_isFinished: boolean): void {}

  private end(isFinished: boolean): void {
    this._status = BtParserStatusType.Complete;
    if (!this.isRunning) return;
    this.isRunning = false;
    this.onEnd(isFinished);
  }
}
