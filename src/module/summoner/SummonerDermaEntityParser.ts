import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EEntityType_Common_Enum } from '#proxy/proto/CommonProto';
import type { SummonerDerma_GameDef_S2C as Skin } from '#proxy/proto/GameDefProto';
import { SummonerSkinModule } from './SummonerSkinModule';

@RegisterEntityParser(EEntityType_Common_Enum.EEntityTypeSummonerDerma)
export class SummonerDermaEntityParser extends PieceEntityParser<Skin, Skin> {
  protected readonly type = EEntityType_Common_Enum.EEntityTypeSummonerDerma;

  handleClientReward(): void {
    SummonerSkinModule.Ins.updateRewrd(this.originalReward);
  }

  handleClientCost(): void {
    SummonerSkinModule.Ins.updateCost(this.originalCost);
  }
}
