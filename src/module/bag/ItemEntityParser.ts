import { BaseEntityParser } from '#module/common/entites/parser/BaseEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SCost_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BagModule } from './BagModule';

@RegisterEntityParser(EntityType.EEntityTypeItem)
export class ItemEntityParser extends BaseEntityParser<SReward_GameDef_S2C, SCost_GameDef_S2C> {
  handleClientReward(): void {
    if (this.originalReward) BagModule.Ins.addItem(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) BagModule.Ins.removeItem(this.originalCost);
  }
}
