import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Equip_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroEquipModule } from './HeroEquipModule';

@RegisterEntityParser(EntityType.EEntityTypeEquip)
export class EquipEntityParser extends PieceEntityParser<Equip_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeEquip;

  handleClientReward(): void {
    if (this.originalReward) HeroEquipModule.Ins.addEquip(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) HeroEquipModule.Ins.removeEquip(this.originalCost);
  }
}
