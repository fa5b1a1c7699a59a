import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { RankEventType } from '#module/rank/RankEventType';
import { RankModule } from '#module/rank/RankModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { PveEntranceConfig } from '../PveEntranceConfig';

const money = [Currency.EPropertyTypeGold, Currency.EPropertyTypeDiamond].map(
  (code) => [EntityType.EEntityTypeMoney, code, true] as const,
);

/** Shows the entrances of all challenge modes, including closed ones. */
export class CommonEntranceView extends BaseView {
  override skinName = 'entrance/prefabs/commonEntranceView';
  override isPlayDefaultCloseSound = false;
  private readonly ui = this.parts({ resourceBar: ResourceBarComponent, entrances: ListView });

  override updateView(): void {
    this.ui.resourceBar.setData({ data: money });
    this.showEntrances();
  }

  override addEvents(): void {
    const { RefreshCommonEntranceView, UnlockTypeUpdate } = CommonModuleEventType;
    this.hear(CommonModule.Ins, RefreshCommonEntranceView, this.showEntrances);
    this.hear(CommonModule.Ins, UnlockTypeUpdate, this.showEntrances);
    // No redraw after an error, as each redraw would repeat the failed request.
    this.hear(RankModule.Ins, RankEventType.GetRankList, (_, { err }) => err || this.showEntrances());
  }

  private showEntrances(): void {
    const rows = [...PveEntranceConfig.ENTRANCE_CONFIG.values()].filter((row) => !row.isBlock());
    this.ui.entrances.setData(rows.sort((a, b) => a.priority - b.priority));
  }
}
