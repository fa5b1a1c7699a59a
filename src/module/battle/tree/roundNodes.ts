import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import { GOES_ON } from '#framework/battle/tree/BaseNode';
import { BattleNode } from './BattleNode';

/** Begins a round: shows its number and pauses. */
export class RoundStartNode extends BattleNode {
  private left: number;

  constructor(
    private readonly round: number,
    private readonly delay: number,
  ) {
    super();
    this.left = delay;
  }

  override getCostTime(): number {
    return this.delay;
  }

  protected override onBegin(): void {
    this.blackboard.setBattleRound(this.round);
  }

  protected override onAdvance(dt: number): number {
    this.left -= dt;
    return this.left > 0 ? GOES_ON : -this.left;
  }
}

/** Applies results that belong to no action, all at once. */
export class LandNode extends BattleNode {
  constructor(private readonly results: readonly BattleResVo[]) {
    super();
  }

  protected override onAdvance(dt: number): number {
    for (const result of this.results) this.blackboard.executeRes(result);
    return dt;
  }
}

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

/** Ends the battle after its last round. */
export class EndNode extends BattleNode {
  constructor(private readonly ext: { readonly dyingEntityID?: number } | undefined) {
    super();
  }

  protected override onAdvance(dt: number): number {
    const { blackboard, ext } = this;
    if (ext?.dyingEntityID) blackboard.updateEntityLife(ext.dyingEntityID, 0);
    blackboard.playBattleEnd();
    return dt;
  }
}
