import { ItemLO } from '#config/table/items';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import type { Bait } from '../component/FishingBaitItemComponent';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';

/** What can go on the hook. */
export class FishingBaitView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingBaitView';
  private readonly ui = this.parts({ list_bait: ListView });

  override updateView(): void {
    FishingModule.Ins.setNoticeNewBait(false);
    const used = FishingModule.Ins.fishingInfo?.bait;
    const endless = ConfigMgr.Ins.getConstValue('FishingNormalBait');
    this.ui.list_bait.replaceAll(
      ItemLO.store
        .getValues()
        .filter(({ type }) => type === ItemType.EPropTypeFishBait)
        .map(({ id }): Bait => {
          const num = id === endless ? undefined : BagModule.Ins.getItemNumByID(id);
          return { code: id, num, isUsed: id === used, onUse: () => this.use(id, num) };
        }),
    );
  }

  override addEvents(): void {
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, () => this.updateView());
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.updateView());
  }

  /** Where there is none, the player hears how to get it. */
  private use(code: number, num?: number): void {
    const one = [EntityType.EEntityTypeItem, code, 1] as const;
    if (num === undefined || EntityDataLoader.Ins.checkEnough([one], true)) fishingRequests.useBait(code);
  }
}
