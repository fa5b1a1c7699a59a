import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseEntityParser } from './BaseEntityParser';

/** Parser of things with individual records, such as heroes. These records don't contain the entity type. */
export abstract class PieceEntityParser<
  Piece extends { readonly code: number; readonly uuid: string },
  Cost = string,
> extends BaseEntityParser<Piece, Cost> {
  /** The entity type. */
  protected abstract readonly type: number;

  override initByReward(piece: Piece): EntityRecord {
    this.originalReward = piece;
    const { code, uuid } = piece;
    this.entity = { type: this.type, code, num: 1, uuid, originData: piece };
    return this.entity;
  }
}
