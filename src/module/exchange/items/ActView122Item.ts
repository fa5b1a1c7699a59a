import { REWARD_STATUS } from '#core/constant/gameCodes';
import { TouchType } from '#engine/input/EventTouch';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType } from '#framework/service/entity/EntityTypes';
import { NodeUtils } from '#framework/view/NodeUtils';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { HeroArtifactEventType, HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { ToyDetailView } from '#module/hero_artifact/views';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { isOwnedSkin } from '../ownedSkin';
import { ActView122_item_BuyVIew } from '../views';
import { ActView2122ItemCom } from './ActView2122ItemCom';

/** The cell whose item details were opened. Only this one handles a purchase made there. */
let openedCell: ActView122Item | undefined;

/** An offer whose item details open on a tap. Skins that the player has can't be bought again. */
export class ActView122Item extends ActView2122ItemCom {
  private isOwned = false;

  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.offerCell.node, TouchType.TOUCH_END, this.showThing);
    this.hear(HeroArtifactModule.Ins, HeroArtifactEventType.BuyToyInActView122, this.btnCallBack);
  }

  override onDisable(): void {
    super.onDisable();
    if (openedCell === this) openedCell = undefined;
  }

  override dataChanged(): void {
    super.dataChanged();
    const [reward] = this.data.rewards;
    this.isOwned = reward !== undefined && isOwnedSkin(reward);
    UIUtils.setGrey(this.node, this.isOwned);
  }

  protected override purchase(): void {
    const { status, cost } = this.data;
    if (status === REWARD_STATUS.HASBUY) {
      PopMgr.Ins.addMidMsg(i18n('已兑换'));
      return;
    }
    const price = cost && EntityDataLoader.Ins.getDataLoader(cost);
    if (price && price.hasNum < price.num) PopMgr.Ins.show(i18n('${0}不足', price.name));
    else this.buyFunction();
  }

  private buyFunction(): void {
    if (this.isOwned) PopMgr.Ins.show(i18n('已拥有'));
    else super.purchase();
  }

  private btnCallBack(id: number): void {
    if (openedCell === this && id === this.data.id) this.buyFunction();
  }

  private showThing(): void {
    const { loader } = this.ui.offerCell;
    const { activityCode, id, status, cost } = this.data;
    const posInfo = NodeUtils.placeOf(this.ui.offerCell.node);
    if (!loader) return;
    if (status !== REWARD_STATUS.CANBUY || !cost) {
      loader.showDetails(EntityActionType.Detial, posInfo);
      return;
    }
    openedCell = this;
    // With the activity's code, as the details close when it ends.
    const offer = { activityCode, buyCostInfo: cost, shopID: id };
    if (loader.type === EntityType.EEntityTypeHeroArtifact) {
      UIMgr.Ins.open(ToyDetailView, UILayerType.Tooltip, {
        ...offer,
        toyCode: loader.code,
        isShowBuyBtn: true,
      });
    } else UIMgr.Ins.open(ActView122_item_BuyVIew, UILayerType.Tooltip, { ...offer, data: loader, posInfo });
  }
}
