import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { COLOR_2_PAPER_COLOR } from '#core/constant/display';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

/** Number of attributes that fit into the row. */
const MAX_ATTRIBUTES = 3;

/** Base of the rows for toys and artifacts: cell, name and attributes, or the description if there are none. */
export abstract class GearRow<T> extends BaseItemRender<T> {
  protected readonly ui = this.parts({
    cell: BaseItem,
    itemName: Label,
    attrList: ListView,
    descTxt: Label,
    selectBtn: CommonButtonComponent,
  });

  protected drawGear(
    loader: BaseEntityDataLoader | undefined,
    attributes: readonly HeroAttrItemData[],
  ): void {
    const { cell, itemName, attrList, descTxt } = this.ui;
    cell.loader = loader;
    itemName.string = loader?.name ?? '';
    itemName.node.color = COLOR_2_PAPER_COLOR[loader?.color ?? 0];
    attrList.setData(attributes.slice(0, MAX_ATTRIBUTES));
    descTxt.node.active = !attributes.length;
    descTxt.string = loader?.desc ?? '';
  }
}
