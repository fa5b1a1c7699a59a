import type { Triple } from '#config/column/columns';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

interface PreviewedGoods {
  /** The present that brings it. */
  readonly id: number;
  readonly reward: readonly Triple[];
}

/** Preview of the goods that a present may bring into the Live Shop. */
export class ActViewLiveStreamPreview extends BasePanel<readonly PreviewedGoods[]> {
  override skinName = 'activity/prefabs/views/ActViewLiveStreamPreview';
  private readonly ui = this.parts({ previewList: ScrollerListComponent });

  override initRunData(goods: readonly PreviewedGoods[]): void {
    this.ui.previewList.setData(goods.flatMap(({ reward }) => reward));
  }
}
