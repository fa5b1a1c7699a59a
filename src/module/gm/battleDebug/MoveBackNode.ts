import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BtParserStatusType } from '#framework/battle/tree/BaseNode';
import type { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { MoveBtNodeParser } from '#module/battle/tree/MoveBtNodeParser';

/** Distance from a unit's place below which it needn't move. */
const MIN_DISTANCE = 1;

/** Moves a unit back to its place, if the skill has left it elsewhere. */
export class MoveBackNode extends MoveBtNodeParser {
  constructor(
    blackboard: BattleBlackboard,
    private readonly entity: BattleEntityData,
  ) {
    super({ To: 'Home' }, { blackboard, sourceId: entity.entityId, skillId: 1, results: [] });
  }

  protected override onBegin(): void {
    const { pos, initPos } = this.entity;
    if (Math.hypot(pos.x - initPos.x, pos.y - initPos.y) < MIN_DISTANCE)
      this._status = BtParserStatusType.Complete;
    else super.onBegin();
  }
}
