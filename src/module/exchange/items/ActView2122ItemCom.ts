import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import { BTN_COLOR, REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import type { OfferRow } from '../offerRows';

/** Purchase limits from this number on aren't shown. */
const NO_LIMIT = 9999;

/** Cell with an offer of an exchange shop. The shop handles the purchase. */
export class ActView2122ItemCom extends BaseItemRender<OfferRow> {
  protected readonly ui = this.parts({
    readyGround: Node,
    offerName: Label,
    offerCell: BaseItem,
    limitLb: Label,
    node_purchase: ColorCostBtnComponent,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.node_purchase, this.purchase);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { rewards, status, cost, key, max } = this.data;
    const [reward] = rewards;
    const loader = reward && EntityDataLoader.Ins.getDataLoader(reward);
    ui.offerCell.loader = loader;
    ui.offerName.string = loader?.name ?? '';
    const isOver = status === REWARD_STATUS.HASBUY;
    const isFree = status === REWARD_STATUS.AVAILABLE;
    ui.readyGround.active = isFree;
    UIUtils.setGrey(ui.offerCell.node, isOver);
    ui.offerCell.isShowNumLabel = !isOver;
    ui.limitLb.string = max >= NO_LIMIT ? '' : i18n('限购:${0}/${1}', key, max);
    ui.node_purchase.string = i18n(isFree ? '领取' : isOver ? '已兑换' : '兑换');
    ui.node_purchase.color = isFree ? BTN_COLOR.BLUE : isOver ? BTN_COLOR.GRAY : BTN_COLOR.YELLOW;
    ui.node_purchase.cost = cost;
  }

  protected purchase(): void {
    this.data.btnFunc?.(this.data);
  }
}
