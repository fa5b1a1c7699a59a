import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import { EntityType } from '#proxy/proto/CommonProto';
import type { Fish_GameDef_S2C } from '#proxy/proto/GameDefProto';

/**
 * Adds and removes fish of the tank. Before the fishing store is loaded this does nothing, which is fine: the store
 * begins with the server's list of all fish.
 */
@RegisterEntityParser(EntityType.EEntityTypeFish)
export class FishEntityParser extends PieceEntityParser<Fish_GameDef_S2C> {
  protected readonly type = EntityType.EEntityTypeFish;

  handleClientReward(): void {
    if (this.originalReward) ownedPieces.fish.add?.(this.originalReward);
  }

  handleClientCost(): void {
    if (this.originalCost) ownedPieces.fish.remove?.(this.originalCost);
  }
}
