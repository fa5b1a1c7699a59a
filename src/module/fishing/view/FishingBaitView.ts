import { constNumber } from '#config/constants';
import { ItemLO } from '#config/table/items';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { ItemType } from '#proxy/proto/PropProto';
import type { Bait } from '../component/FishingBaitItemComponent';
import { FishingEventType, FishingModule } from '../FishingModule';
import { fishingRequests } from '../fishingRequests';
import { openTackleShop } from '../tackleShop';

/** The list of all baits, to choose the one in use. */
export class FishingBaitView extends BasePanel {
  override skinName = 'fishing/prefabs/fishingBaitView';
  private readonly ui = this.parts({ list_bait: ListView });

  override updateView(): void {
    FishingModule.Ins.setNoticeNewBait(false);
    const currentBait = FishingModule.Ins.fishingInfo?.bait;
    const endlessBait = constNumber('FishingNormalBait');
    this.ui.list_bait.setData(
      ItemLO.store
        .getValues()
        .filter(({ type }) => type === ItemType.EPropTypeFishBait)
        .map(({ id }): Bait => {
          const num = id === endlessBait ? undefined : BagModule.Ins.getItemNumByID(id);
          return { code: id, num, isUsed: id === currentBait, onUse: () => this.use(id, num) };
        }),
    );
  }

  override addEvents(): void {
    this.hear(FishingModule.Ins, FishingEventType.FishingInfoUpdate, () => this.updateView());
    this.hear(BagModule.Ins, BagModuleEventType.Update, () => this.updateView());
  }

  /** Uses a bait. If the player has none of it, opens the shop that sells it. */
  private use(code: number, num?: number): void {
    const singleBait = [EntityType.EEntityTypeItem, code, 1] as const;
    if (num === undefined || EntityDataLoader.Ins.checkEnough([singleBait], true))
      fishingRequests.useBait(code);
    else openTackleShop();
  }
}
