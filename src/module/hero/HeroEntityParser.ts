import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { HeroModule } from './HeroModule';

/** The server describes a gained hero by its record, a spent one by its uuid. */
@RegisterEntityParser(EntityType.EEntityTypeHero)
export class HeroEntityParser extends PieceEntityParser<Hero_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeHero;

  handleClientReward(): void {
    HeroModule.Ins.addHero(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) HeroModule.Ins.removeHero(this.originalCost);
  }
}
