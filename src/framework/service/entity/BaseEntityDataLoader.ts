import type { Vec4 } from '#engine/math/geometry';
import { EntityActionType, type EntityGetWayType, type EntityRecord } from './EntityTypes';

/** Gives screens the name, icon and owned count of an entity, and opens its details. */
export abstract class BaseEntityDataLoader {
  type = 0;
  code = 0;
  /** Id of an owned piece; empty if the entity is only a code. */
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

  /** The table row of the code. Throws if it is missing. */
  abstract get config(): object;
  abstract get name(): string;
  abstract get desc(): string;
  /** Path of the picture. */
  abstract get icon(): string;
  /** Quality, 0 to 8. */
  abstract get color(): number;
  /** Number that the player owns now. */
  abstract get hasNum(): number;

  /** Whether pieces are only counted, instead of being owned as separate pieces. */
  get isOverlay(): boolean {
    return true;
  }

  /** Why the entity can't be used now; empty if it can. */
  canUsedTips(): string {
    return '';
  }

  /** Opens the details. `posInfo` is the world position and the size of the tapped cell. */
  showDetails(_action = EntityActionType.Detial_User, _posInfo?: Vec4): void {}

  /** Tells the player that there isn't enough of the entity. */
  showGetWay(_way?: EntityGetWayType): void {}

  /** Offers to buy more; with `_add10` there is a "+10" button in place of the maximum. */
  showBuyView(_add10 = false): void {}

  /** The data for an item cell of the given type. */
  abstract getItemRenderData(itemType: number): object;
}
