import { BaseItem } from '#component/ui/item/BaseItem';

/** Cell of a single thing, without a count. */
export class ThingItem extends BaseItem {
  override onLoad(): void {
    super.onLoad();
    this.isShowNumLabel = false;
  }
}
