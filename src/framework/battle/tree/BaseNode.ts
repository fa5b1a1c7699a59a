import { LogMgr } from '#runtime/LogMgr';
import type { BehaviorTree } from './BehaviorTree';

export enum BtParserStatusType {
  Waiting = 0,
  Active = 1,
  Complete = 2,
}

/** Returned by `advance` while a node is still running. */
export const GOES_ON = -1;

/**
 * A step in the course of a battle. It runs once, starting with the first call of `advance`. It ends after a certain
 * time, so that a load or an animation can't block the battle, or when the tree drops it.
 */
export abstract class BaseNode {
  /** A node that ends early sets this itself. */
  _status = BtParserStatusType.Waiting;
  tree!: BehaviorTree;
  private isRunning = false;

  /**
   * Runs the node for some battle seconds. Returns `GOES_ON`, or at its end the number of unused seconds, which the
   * next node gets.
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
      // The battle continues without the failed node.
      LogMgr.logError(`${this.constructor.name} failed and ends`, error);
    }
    this.end(true);
    return Math.max(rest, 0);
  }

  /** Ends the node before it has finished. */
  drop(): void {
    this.end(false);
  }

  /** Approximate duration in seconds. */
  getCostTime(): number {
    return 0;
  }

  protected get isActive(): boolean {
    return this._status === BtParserStatusType.Active;
  }

  protected onBegin(): void {}

  /** Same parameter and result as `advance`. */
  protected abstract onAdvance(dt: number): number;

  /** Called once at the end of a node that has begun, whether it has finished or was dropped. */
  protected onEnd(_isFinished: boolean): void {}

  private end(isFinished: boolean): void {
    this._status = BtParserStatusType.Complete;
    if (!this.isRunning) return;
    this.isRunning = false;
    this.onEnd(isFinished);
  }
}
