import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import type { BagSelecter } from '../selecter/BagSelecter';
import { wearerOf } from '../selecter/piecesOf';

export interface BagRow {
  readonly info: BaseEntityDataLoader;
  /** Rules of the tab that lists the thing. */
  readonly selecter: BagSelecter;
}

/** Cell of a thing in the bag. */
export class BagItem extends BaseItemRender<BagRow> {
  private readonly ui = this.parts({ thing: BaseItem, worn: Node, redPoint: Node });

  override dataChanged(): void {
    const { thing, worn, redPoint } = this.ui;
    const { info, selecter } = this.data;
    thing.loader = info;
    thing.isSelect = this.isSelect;
    worn.active = wearerOf(info) !== '';
    redPoint.active = selecter.isReady?.(info) ?? false;
  }
}
