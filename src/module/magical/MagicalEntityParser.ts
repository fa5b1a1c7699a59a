import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalModule } from './MagicalModule';

/** Reads artifacts and stacks of materials in rewards and costs; `num` is the change of the stack. */
@RegisterEntityParser(EntityType.EEntityTypeMagical)
export class MagicalEntityParser extends PieceEntityParser<Magical_GameDef_S2C, Magical_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeMagical;

  override initByReward(magical: Magical_GameDef_S2C): EntityRecord {
    this.entity = {
      ...super.initByReward(magical),
      code: Number(magical.code),
      num: Number(magical.num),
      // A copy, because the store changes `num` in its own record.
      originData: { ...magical },
    };
    return this.entity;
  }

  handleClientReward(): void {
    if (this.originalReward) MagicalModule.Ins.handleClientRewardAndCost(this.originalReward);
  }

  handleClientCost(): void {
    const { originalCost: cost } = this;
    if (cost) MagicalModule.Ins.handleClientRewardAndCost({ uuid: cost.uuid, num: -cost.num });
  }
}
