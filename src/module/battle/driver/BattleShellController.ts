import type { Node } from '#engine/scene/Node';
import type { BattleRuntime, BattleShellHooks } from './BattleRuntime';

/** Lets a screen show and start the battles of one type. */
export class BattleShellController {
  constructor(private readonly runtime: BattleRuntime) {}

  /** Shows the battle below a node and calls the screen's hooks. */
  link(view: BattleShellHooks, node: Node): void {
    this.runtime.link(view, node);
  }

  /** Takes the battle off the screen. It goes on unseen. */
  unlink(view: BattleShellHooks, _node?: Node): void {
    this.runtime.unlink(view);
  }

  /** Starts the battle that was prepared. */
  start(): void {
    this.runtime.start();
  }

  clear(isForGood = false): void {
    if (isForGood) this.runtime.release();
  }
}
