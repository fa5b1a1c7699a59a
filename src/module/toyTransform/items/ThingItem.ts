import { BaseItem } from '#component/ui/item/BaseItem';

/** The cell of a thing that is one of its own: nobody counts it. */
export class ThingItem extends BaseItem {
  override onLoad(): void {
    super.onLoad();
    this.isShowNumLabel = false;
  }
}
