import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Rune_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { RuneModule } from './RuneModule';

/** Reads runes in rewards and costs; `num` is the change of the stack. */
@RegisterEntityParser(EntityType.EEntityTypeRune)
export class RuneEntityParser extends PieceEntityParser<Rune_GameDef_S2C, UuidCostInfo_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeRune;

  override initByReward(rune: Rune_GameDef_S2C): EntityRecord {
    this.entity = { ...super.initByReward(rune), code: Number(rune.code), num: Number(rune.num) };
    return this.entity;
  }

  handleClientReward(): void {
    RuneModule.Ins.updateRewrdAndCostItem(this.originalReward);
  }

  handleClientCost(): void {
    const { originalCost: cost } = this;
    if (cost) RuneModule.Ins.updateRewrdAndCostItem({ uuid: cost.uuid, num: -cost.num });
  }
}
