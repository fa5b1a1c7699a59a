import type { ItemSelecterData } from '#component/ui/item/ItemSelecter';
import { Label } from '#engine/text/Label';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { i18n } from '#runtime/i18n';
import { ItemRequests } from '../ItemRequests';
import { type ItemUseData, ItemUseDialog } from './ItemUseDialog';

/** Opens a box that offers several things, of which the player takes one. */
export class BagItemUseView extends ItemUseDialog {
  override skinName = 'bag/prefabs/view/bagItemUseView';
  private readonly ui = this.parts({ gp_reward: ListView, lbNode: Label });

  override addEvents(): void {
    super.addEvents();
    const { gp_reward } = this.ui;
    this.hear(gp_reward.node, ListEvent.ListItemTouched, (index: number, on: boolean) =>
      gp_reward.selectOnly(on ? index : -1),
    );
  }

  protected draw({ itemInfo, maxNum }: ItemUseData): void {
    const { gp_reward, lbNode } = this.ui;
    const { effectData } = itemInfo;
    lbNode.string = itemInfo.desc;
    // With a single thing there is nothing to choose.
    const selectEnable = effectData.length > 1;
    const rows = effectData.map(([type, code, num]): ItemSelecterData => ({ type, code, num, selectEnable }));
    gp_reward.setData(rows);
    this.chooser.active = maxNum !== undefined || itemInfo.hasNum > 1;
  }

  protected use({ itemInfo: { code, effectData } }: ItemUseData): void {
    const [chosen] = this.ui.gp_reward.getSelectedData() as ItemSelecterData[];
    if (effectData.length === 1) ItemRequests.Ins.use(code, this.num);
    else if (chosen) ItemRequests.Ins.use(code, this.num, chosen.code);
    else PopMgr.Ins.show(i18n('请选择道具再使用'));
  }
}
