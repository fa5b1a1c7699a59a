import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

/** A page of goods in a list of pages. */
export class ShopPageItem extends BaseItemRender<{ readonly list_items: readonly object[] }> {
  private readonly ui = this.parts({ list_item: ListView });

  override dataChanged(): void {
    this.ui.list_item.setData(this.data.list_items);
  }
}
