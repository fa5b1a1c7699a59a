import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { VipUpgradeLO } from '#config/table/shops';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { CommonModule } from '#module/common/CommonModule';
import { PlayerModule } from '#module/player/PlayerModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { privilegeLines } from '../privilegeLines';
import { RechargeMgr } from '../RechargeMgr';
import { rechargeRequests } from '../rechargeRequests';

/** Page of a VIP level: its privileges and its gift. */
export class VipPage extends BaseItemRender<{ level: number }> {
  private readonly ui = this.parts({
    list_desc: ListView,
    gp_reward: ListView,
    lb_title: Label,
    lb_price_origin: Label,
    lb_lock_tip: Label,
    icon_price_origin: GameSprite,
    node_price: Node,
    node_buy: ColorCostBtnComponent,
    showNode1: Node,
    showNode2: Node,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.node_buy, this.onBuy);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { level } = this.data;
    const { vipLevel } = PlayerModule.Ins.playerVip;
    const row = VipUpgradeLO.get(level);
    ui.lb_title.string = i18n('VIP${0}特权', level);
    ui.list_desc.setData(privilegeLines(level));
    ui.gp_reward.setData([...(row?.gifts.entites ?? [])]);
    const isOpen = level <= vipLevel;
    ui.node_price.active = isOpen;
    ui.lb_lock_tip.string = isOpen ? '' : i18n('累积获得${0}特权经验即可解锁', row?.exp ?? 0);
    this.showPrice();
  }

  private get isTaken(): boolean {
    return PlayerModule.Ins.playerVip.vipGiftGot[this.data.level] === true;
  }

  private get price() {
    return VipUpgradeLO.get(this.data.level)?.costs.entites.get(0);
  }

  private showPrice(): void {
    const { ui, price, isTaken } = this;
    const num = price?.num ?? 0;
    const discount = VipUpgradeLO.get(this.data.level)?.discount || 100;
    ui.showNode1.active = ui.showNode2.active = num !== 0;
    ui.lb_price_origin.string = NumberFormatUtils.formatNumStyle1(Math.round(num / (discount / 100)));
    ui.icon_price_origin.source = price?.icon ?? '';
    const button = ui.node_buy;
    button.string = i18n(isTaken ? '已兑换@own' : num ? '兑 换' : '免费领取');
    button.color = isTaken ? BTN_COLOR.GRAY : num ? BTN_COLOR.YELLOW : BTN_COLOR.BLUE;
    button.cost = isTaken || !num ? undefined : price;
  }

  private onBuy(): void {
    const { price, isTaken } = this;
    const { level } = this.data;
    if (isTaken) {
      PopMgr.Ins.addMidMsg(i18n('已兑换@own'));
      return;
    }
    if (rechargeRequests.mustWait()) return;
    const buy = () => RechargeMgr.Ins.getVipLevelGift(level);
    const costsDiamonds =
      price?.type === EntityType.EEntityTypeMoney && price.code === Currency.EPropertyTypeDiamond;
    if (!costsDiamonds || !price.num) buy();
    else {
      CommonModule.Ins.showCommonTip({
        cost: [[price.type, price.code, price.num]],
        costTips: '兑换？',
        onConfirm: buy,
      });
    }
  }
}
