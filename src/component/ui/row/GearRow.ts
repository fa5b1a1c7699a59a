import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { COLOR_2_PAPER_COLOR } from '#core/constant/display';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

/** As many lines as the row has room for. */
const LINES = 3;

/** What every row of toys or artifacts shows: its cell, its name, and what it gives. */
export abstract class GearRow<T> extends BaseItemRender<T> {
  protected readonly ui = this.parts({
    cell: BaseItem,
    itemName: Label,
    attrList: ListView,
    descTxt: Label,
    selectBtn: CommonButtonComponent,
  });

  protected drawGear(loader: BaseEntityDataLoader | undefined, gifts: readonly HeroAttrItemData[]): void {
    const { cell, itemName, attrList, descTxt } = this.ui;
    cell.loader = loader;
    itemName.string = loader?.name ?? '';
    itemName.node.color = COLOR_2_PAPER_COLOR[loader?.color ?? 0];
    attrList.replaceAll(gifts.slice(0, LINES));
    descTxt.node.active = !gifts.length;
    descTxt.string = loader?.desc ?? '';
  }
}
