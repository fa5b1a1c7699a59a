import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { UseType } from '#proxy/proto/PropProto';
import { i18n } from '#runtime/i18n';
import { ItemRequests } from '../ItemRequests';
import { type ItemUseData, ItemUseDialog } from './ItemUseDialog';

export interface PlainItemUseData extends ItemUseData {
  /** Called instead of the bag's own request. */
  readonly customUseFunc?: (num: number) => void;
}

/** Uses an item, or combines pieces. */
export class BagNonselectableItemUsePanel extends ItemUseDialog<PlainItemUseData> {
  override skinName = 'bag/prefabs/view/bagNonselectableItemUsePanel';
  private readonly ui = this.parts({ tipsLb: Label, costItem: BaseItem, useBtn: CommonButtonComponent });

  protected draw({ itemInfo }: PlainItemUseData): void {
    const { tipsLb, costItem, useBtn } = this.ui;
    tipsLb.string = itemInfo.desc;
    costItem.data = { type: itemInfo.type, code: itemInfo.code, num: itemInfo.hasNum };
    useBtn.string = i18n(itemInfo.config.useType === UseType.Compound ? '合成' : '使用');
  }

  protected use({ itemInfo, customUseFunc }: PlainItemUseData): void {
    const { num } = this;
    if (customUseFunc) {
      customUseFunc(num);
      this.close();
    } else if (itemInfo.config.useType === UseType.Direct) ItemRequests.Ins.use(itemInfo.code, num);
    else if (itemInfo.config.useType === UseType.Compound) ItemRequests.Ins.compound(itemInfo.code, num);
  }
}
