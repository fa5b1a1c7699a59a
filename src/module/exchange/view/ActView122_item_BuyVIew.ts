import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { type ItemSimpleDetailData, ItemSimpleDetailView } from '#module/common/view/ItemSimpleDetailView';
import { HeroArtifactEventType, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';

export interface OfferedThing extends ItemSimpleDetailData {
  readonly buyCostInfo: EntityLike;
  /** The offer's number in its shop. */
  readonly shopID: number;
}

/** Details of an item beside its cell in a shop, with a button that buys it. */
export class ActView122_item_BuyVIew extends ItemSimpleDetailView {
  override skinName = 'activity/prefabs/views/ActView122_item_BuyVIew';
  private readonly more = this.parts({ ColorCostBtn: ColorCostBtnComponent });
  private shopID = 0;

  override initRunData(params: OfferedThing): void {
    super.initRunData(params);
    this.shopID = params.shopID;
    this.more.ColorCostBtn.cost = params.buyCostInfo;
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.more.ColorCostBtn, () => {
      const { shopID } = this;
      this.close();
      HeroArtifactModule.Ins.dispatchEvent(HeroArtifactEventType.BuyToyInActView122, shopID);
    });
  }
}
