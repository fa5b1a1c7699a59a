import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface ActView355Gift {
  readonly reward: Triple;
  readonly initmacy: number;
  readonly isSelect: boolean;
  /** Whether no other gift brings more affection. */
  readonly special: boolean;
}

/** A gift, and how many of it the player has. */
export class ActView355GiftItem extends BaseItemRender<ActView355Gift> {
  private readonly ui = this.parts({
    base_item: BaseItem,
    img_special: Node,
    img_select: Node,
    img_spine: Node,
  });

  override dataChanged(): void {
    const { ui } = this;
    const { reward, isSelect, special } = this.data;
    const [type, code, each] = reward;
    const num = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.hasNum ?? 0;
    ui.base_item.data = { type, code, num };
    ui.base_item.node.opacity = num < each ? 130 : 255;
    ui.img_special.active = special;
    ui.img_spine.active = special;
    ui.img_select.active = isSelect;
  }
}
