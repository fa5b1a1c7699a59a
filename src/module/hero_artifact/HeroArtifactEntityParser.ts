import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { HeroArtifact_GameDef_S2C, UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroArtifactModule } from './HeroArtifactModule';

/** Toys come one by one, each with its own record. */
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
