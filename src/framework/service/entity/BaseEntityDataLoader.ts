import type { Vec4 } from '#engine/math/geometry';
import { EntityActionType, type EntityGetWayType, type EntityRecord } from './EntityTypes';

/** Tells the screens what an entity is called, how it looks, how many the player owns and what a tap does. */
export abstract class BaseEntityDataLoader {
  type = 0;
  code = 0;
  /** Empty when it names a code, not an owned piece. */
  uuid: string | number = '';
  entity!: EntityRecord;

  init(entity: EntityRecord): void {
    this.entity = entity;
    this.type = entity.type;
    this.code = entity.code;
    this.uuid = entity.uuid ?? '';
  }

  /** The count that the entity stands for. */
  get num(): number {
    return this.entity.num ?? 0;
  }

  /** The table row of the code; an error when it is missing. */
  abstract get config(): object;
  abstract get name(): string;
  abstract get desc(): string;
  /** Path of the picture. */
  abstract get icon(): string;
  /** Quality, 0 to 8. */
  abstract get color(): number;
  /** How many the player owns now. */
  abstract get hasNum(): number;

  /** Whether pieces stack by count, instead of being owned one by one. */
  get isOverlay(): boolean {
    return true;
  }

  /** Why it cannot be used now; empty when it can. */
  canUsedTips(): string {
    return '';
  }

  /** `posInfo` is the tapped cell's place in the world and its size. */
  showDetails(_action = EntityActionType.Detial_User, _posInfo?: Vec4): void {}

  /** Tells the player that it is lacking. */
  showGetWay(_way?: EntityGetWayType): void {}

  /** Offers to buy what is lacking; `_add10` offers "+10" in place of the maximum. */
  showBuyView(_add10 = false): void {}

  /** What an item cell of that kind draws. */
  abstract getItemRenderData(itemType: number): object;
}
