import type { Triple } from '#config/column/columns';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ListView } from '#framework/view/list/ListView';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { ActivityBasePanel } from '#module/activity/base/ActivityBasePanel';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { i18n } from '#runtime/i18n';

/** What an `OrderOfferPanel` sells. */
export interface OrderOffer {
  readonly orderCode: number;
  readonly goods: number;
  /** Gains at once with the purchase. */
  readonly now: readonly Triple[];
  /** Gains at later steps. */
  readonly later: readonly Triple[];
  /** Line below the heading, such as the levels that come with the purchase. */
  readonly note?: string;
  /** The character on the panel: a hero's code, or the path of a model. */
  readonly character: number | string;
  /** Whether the offer ends with the pass, and shows the time left. */
  readonly hasEnd: boolean;
  /** Whether the player has bought it. */
  readonly isBought: boolean;
}

/** Base of panels that sell the premium side of a pass. An invitation only leads to the pass. */
export abstract class OrderOfferPanel<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBasePanel<D> {
  private readonly ui = this.parts({
    gp_bottom: Node,
    gp_rewards: ListView,
    gp_top: Node,
    gp_allRewards: ListView,
    btn_buy: CommonButtonComponent,
    timeNode: Node,
    lb_time: Label,
    heroDynamicModel: HeroDynamicModel,
    useLb_1: Label,
    lb_titleTip: Label,
  });
  /** Whether the panel is an invitation. */
  protected isGo = false;

  protected abstract get offer(): OrderOffer | undefined;
  /** Opens the screen to which the invitation leads. */
  protected abstract go(): void;

  override updateView(params?: D): void {
    super.updateView(params);
    const { ui, offer } = this;
    if (!offer) return;
    // A second tap may have opened the panel while the payment was under way.
    if (offer.isBought && !this.isGo) {
      this.close();
      return;
    }
    const { now, later, note = '', character, hasEnd } = offer;
    ui.gp_bottom.active = now.length > 0;
    ui.gp_rewards.setData(now);
    ui.gp_top.active = later.length > 0;
    ui.gp_allRewards.setData(later);
    ui.useLb_1.string = note;
    ui.lb_titleTip.string = this.titleTip;
    if (typeof character === 'number') ui.heroDynamicModel.code = character;
    else ui.heroDynamicModel.model = character;
    ui.timeNode.active = hasEnd;
    if (hasEnd) this.decorateTimer(ui.lb_time);
    const price = this.act.priceOf(offer.goods);
    if (this.isGo) ui.btn_buy.string = i18n('前往');
    else ui.btn_buy.string = price === undefined ? i18n('商品Id错误') : i18n('${0}元', price);
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.btn_buy, this.onBuy);
  }

  /** Text beside the character. */
  protected get titleTip(): string {
    return '';
  }

  private onBuy(): void {
    if (this.isGo) {
      this.close();
      this.go();
      return;
    }
    const { offer } = this;
    if (!offer) return;
    if (this.act.buy(offer.goods, offer.orderCode)) this.close();
    else PopMgr.Ins.show(i18n('找不到商品信息'));
  }
}
