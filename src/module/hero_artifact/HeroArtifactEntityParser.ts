import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactModule } from './HeroArtifactModule';

/** The server describes a gained toy by its record, spent ones by uuid and number. */
@RegisterEntityParser(EntityType.EEntityTypeHeroArtifact)
export class HeroArtifactEntityParser extends PieceEntityParser<
  HeroArtifact_GameDef_S2C,
  UuidCostInfo_GameDef_S2C
> {
  protected readonly type = EntityType.EEntityTypeHeroArtifact;

  handleClientReward(): void {
    if (this.originalReward) HeroArtifactModule.Ins.addToy(this.originalReward);
  }

  handleClientCost(): void {
    const { originalCost: cost } = this;
    if (cost) HeroArtifactModule.Ins.spendToy(cost.uuid, cost.num);
  }
}
