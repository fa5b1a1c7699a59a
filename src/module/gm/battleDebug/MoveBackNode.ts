import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BtParserStatusType } from '#framework/battle/tree/BaseNode';
import type { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { MoveBtNodeParser } from '#module/battle/tree/MoveBtNodeParser';

/** Nearer to his place than this, somebody stands on it. */
const AT_HOME = 1;

/** Brings somebody back to his place, if the skill has left him elsewhere. */
export class MoveBackNode extends MoveBtNodeParser {
  constructor(
    blackboard: BattleBlackboard,
    private readonly entity: BattleEntityData,
  ) {
    super({ To: 'Home' }, { blackboard, sourceId: entity.entityId, skillId: 1, results: [] });
  }

  protected override onBegin(): void {
    const { pos, initPos } = this.entity;
    if (Math.hypot(pos.x - initPos.x, pos.y - initPos.y) < AT_HOME)
      this._status = BtParserStatusType.Complete;
    else super.onBegin();
  }
}
