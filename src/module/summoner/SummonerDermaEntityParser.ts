import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { SummonerDerma_GameDef_S2C as Skin } from '#proxy/proto/GameDefProto';
import { SummonerSkinModule } from './SummonerSkinModule';

@RegisterEntityParser(EntityType.EEntityTypeSummonerDerma)
export class SummonerDermaEntityParser extends PieceEntityParser<Skin, Skin> {
  protected readonly type = EntityType.EEntityTypeSummonerDerma;

  handleClientReward(): void {
    SummonerSkinModule.Ins.updateRewrd(this.originalReward);
  }

  handleClientCost(): void {
    SummonerSkinModule.Ins.updateCost(this.originalCost);
  }
}
