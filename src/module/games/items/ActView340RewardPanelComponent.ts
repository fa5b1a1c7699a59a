import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface FindsRow {
  readonly itemLoader: BaseEntityDataLoader;
  /** Found, and in the layer in all. */
  readonly getNum: number;
  readonly allNum: number;
  readonly nameColor: string;
  readonly numColor: string;
}

/** How many of a thing a layer holds, and how many of them were found. */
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
