import { GeneralConfig } from '#core/constant/GeneralConfig';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

interface PreviewedGoods {
  /** The present that brings it. */
  readonly id: number;
  readonly reward: readonly EntityTriple[];
}

/** What a present for the host may bring into the live shop. */
export class ActViewLiveStreamPreview extends BasePanel<readonly PreviewedGoods[]> {
  override skinName = 'activity/prefabs/views/ActViewLiveStreamPreview';
  private readonly ui = this.parts({ previewList: ScrollerListComponent });

  override initRunData(goods: readonly PreviewedGoods[]): void {
    this.ui.previewList.dataProvider = GeneralConfig.convertRewardList(goods.flatMap(({ reward }) => reward));
  }
}
