import { BagModule } from '#module/bag/BagModule';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import type { SCost_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { BaseEntityParser } from './BaseEntityParser';
import { RegisterEntityParser } from './RegisterEntityParser';

@RegisterEntityParser(EEntityType_Common_Enum.EEntityTypeItem)
export class ItemEntityParser extends BaseEntityParser<SReward_GameDef_S2C, SCost_GameDef_S2C> {
  handleClientReward(): void {
    if (this.originalReward) BagModule.Ins.addItem(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) BagModule.Ins.removeItem(this.originalCost);
  }
}
