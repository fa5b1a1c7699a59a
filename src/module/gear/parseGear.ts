import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { PieceEntityParser } from '#module/common/entites/parser/PieceEntityParser';
import { RegisterEntityParser } from '#module/common/entites/parser/RegisterEntityParser';
import type { EntityType } from '#proxy/proto/CommonProto';
import type { UuidCostInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GearChange, GearRecord } from './GearStore';

/** Registers how rewards and costs of a kind of gear reach its module. Costs have a negative `num`. */
export function parseGear<Piece extends GearRecord & { readonly num: number }>(
  type: EntityType,
  change: (change: GearChange<Piece>) => void,
): void {
  class GearEntityParser extends PieceEntityParser<Piece, UuidCostInfo_GameDef_S2C> {
    protected readonly type = type;

    override initByReward(piece: Piece): EntityRecord {
      this.entity = { ...super.initByReward(piece), num: piece.num };
      return this.entity;
    }

    handleClientReward(): void {
      if (this.originalReward) change(this.originalReward);
    }

    handleClientCost(): void {
      const { originalCost: cost } = this;
      if (cost) change({ uuid: cost.uuid, num: -cost.num } as GearChange<Piece>);
    }
  }
  RegisterEntityParser(type)(GearEntityParser);
}
