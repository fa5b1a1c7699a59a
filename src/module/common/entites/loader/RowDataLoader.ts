import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** What most tables tell of a thing. */
interface ThingRow {
  readonly name?: string;
  readonly desc?: string;
  readonly icon?: string;
  readonly color: number;
}

/** Speaks for things whose own row tells all about them; a kind whose row lacks something says it itself. */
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
