import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface FindsRow {
  readonly itemLoader: BaseEntityDataLoader;
  /** Number of found ones, and of all in the layer. */
  readonly getNum: number;
  readonly allNum: number;
  readonly nameColor: string;
  readonly numColor: string;
}

/** An item of a layer, with the number of found ones and their total. */
export class ActView340RewardPanelComponent extends BaseItemRender<FindsRow> {
  private readonly ui = this.parts({ find: BaseItem, findName: Label, findCount: Label });

  override dataChanged(): void {
    const { find, findName, findCount } = this.ui;
    const { itemLoader, getNum, allNum, nameColor, numColor } = this.data;
    find.loader = itemLoader;
    findName.string = itemLoader.name;
    findName.node.color = nameColor;
    findCount.string = `${getNum}/${allNum}`;
    findCount.node.color = numColor;
  }
}
