import { BaseItem } from '#component/ui/item/BaseItem';

/** A possible reward of a can. How many there will be isn't known. */
export class TreatItem extends BaseItem {
  override onLoad(): void {
    super.onLoad();
    this.isShowNumLabel = false;
  }
}
