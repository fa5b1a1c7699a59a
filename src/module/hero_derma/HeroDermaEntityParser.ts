import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroDerma_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroDermaModule } from './HeroDermaModule';

@RegisterEntityParser(EntityType.EEntityTypeDerma)
export class HeroDermaEntityParser extends PieceEntityParser<HeroDerma_GameDef_S2C, HeroDerma_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeDerma;

  handleClientReward(): void {
    HeroDermaModule.Ins.addOrUpdateDerma(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) HeroDermaModule.Ins.removeDerma(this.originalCost.uuid);
  }
}
