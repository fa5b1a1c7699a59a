import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseEntityParser } from './BaseEntityParser';

/** For things that are owned one by one: a gained one comes with its own record, which names no type. */
export abstract class PieceEntityParser<
  Piece extends { readonly code: number; readonly uuid: string },
  Cost = string,
> extends BaseEntityParser<Piece, Cost> {
  /** The kind of entity. */
  protected abstract readonly type: number;

  override initByReward(piece: Piece): EntityRecord {
    this.originalReward = piece;
    const { code, uuid } = piece;
    this.entity = { type: this.type, code, num: 1, uuid, originData: piece };
    return this.entity;
  }
}
