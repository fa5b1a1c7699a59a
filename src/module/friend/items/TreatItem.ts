import { BaseItem } from '#component/ui/item/BaseItem';

/** Something that a can may hold. Nobody knows yet how many. */
export class TreatItem extends BaseItem {
  override onLoad(): void {
    super.onLoad();
    this.isShowNumLabel = false;
  }
}
