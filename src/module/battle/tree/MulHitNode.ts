import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { BattleNode } from './BattleNode';

/** Applies one result as several hits. */
export class MulHitNode extends BattleNode {
  private wait = 0;
  private left: number;

  constructor(
    private readonly result: BattleResVo,
    private readonly times: number,
    private readonly interval: number,
  ) {
    super();
    this.left = times;
  }

  override getCostTime(): number {
    return this.interval * (this.times - 1);
  }

  protected override onAdvance(dt: number): number {
    this.wait -= dt;
    while (this.left > 0 && this.wait <= 0) {
      this.blackboard.executeRes(this.result.part(this.left, this.times));
      this.left--;
      this.wait += this.interval;
    }
    return this.left > 0 ? GOES_ON : 0;
  }
}
