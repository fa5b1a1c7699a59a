import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** Columns that most tables of things have in common. */
interface ThingRow {
  readonly name?: string;
  readonly desc?: string;
  readonly icon?: string;
  readonly color: number;
}

/** Display data read from a thing's table row. Subclasses override what their row lacks. */
export abstract class RowDataLoader extends BaseEntityDataLoader {
  abstract override get config(): ThingRow;

  get name(): string {
    return this.config.name ?? '';
  }

  get desc(): string {
    return this.config.desc ?? '';
  }

  get icon(): string {
    return pictureOf(this.config.icon ?? '');
  }

  get color(): number {
    return this.config.color;
  }
}

export function pictureOf(name: string): string {
  return name && ResPathUtils.getShuzhiPath(name);
}
