import type { FishLO } from '#config/table/fishing';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { FishIconItemComponent } from './FishIconItemComponent';

/** A kind of fish in the testers' list of all kinds. */
export class FishDebugItemComponent extends BaseItemRender<FishLO> {
  override dataChanged(): void {
    const cell = this.getComponent(FishIconItemComponent);
    if (cell) cell.code = this.data.code;
  }
}
