import { BaseItem } from '#component/ui/item/BaseItem';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { EntityType } from '#proxy/proto/CommonProto';

export interface EngraveItem {
  readonly code: number;
  /** Id of the line that the item engraves. */
  readonly id: number;
  num: number;
}

/** Cell of an item that can be engraved, grey while the player has none. */
export class MagicalEngraveSubViewSkillItem extends BaseItemRender<EngraveItem> {
  private readonly ui = this.parts({ cell: BaseItem });

  override dataChanged(): void {
    const { cell } = this.ui;
    const { code, num } = this.data;
    cell.data = { type: EntityType.EEntityTypeItem, code, num };
    cell.isSelect = this.isSelect;
    UIUtils.setGrey(cell.node, num <= 0);
  }
}
