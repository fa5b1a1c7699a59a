import { ResourceBarItemComponent } from '#component/resource/ResourceBarItemComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { ShopLO } from '#config/table/shops';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { discountText } from './goodsPrice';

export interface ShopAutoBuyItemData {
  readonly reward: EntityRecord;
  readonly cost: EntityRecord;
  readonly check: boolean;
  readonly index: number;
  readonly btnFunc: (index: number, on: boolean) => void;
  readonly data: ShopLO;
  readonly hasWholeLifeCard?: boolean;
}

/** Row for goods that can be bought automatically, with a check box. */
export class ShopAutoBuyItem extends BaseItemRender<ShopAutoBuyItemData> {
  private readonly ui = this.parts({
    scaleItem: BaseItem,
    item_name: Label,
    costBar: ResourceBarItemComponent,
    check_autoBuy: Toggle,
    gp_discount: Node,
    blb_discount: Label,
  });

  override onLoad(): void {
    super.onLoad();
    this.hear(this.ui.check_autoBuy.node, ToggleEvent.Toggled, () => {
      this.data.btnFunc(this.data.index, this.ui.check_autoBuy.isChecked);
    });
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const loader = EntityDataLoader.Ins.getDataLoader(data.reward);
    ui.scaleItem.node.active = ui.item_name.node.active = loader !== undefined;
    if (loader) {
      ui.scaleItem.data = data.reward;
      ui.scaleItem.touchEnable = true;
      ui.item_name.string = loader.name;
    }
    const { type, code, num } = data.cost;
    ui.costBar.data = { type, code, num, showEnough: false };
    ui.check_autoBuy.isChecked = data.check;
    const discount = discountText(data);
    ui.gp_discount.active = discount !== '';
    ui.blb_discount.string = discount;
  }
}
