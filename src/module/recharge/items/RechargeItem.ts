import { SDKMgr } from '#core/sdk/SDKMgr';
import { LanguageUtils } from '#core/utils/LanguageUtils';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { bonusOf, type GoodsInfo, Market, thingOf } from '#rules/recharge/goods';
import { i18n } from '#runtime/i18n';
import { RechargeMgr } from '../RechargeMgr';
import { RechargeModule } from '../RechargeModule';

export interface RechargeItemData {
  readonly info: GoodsInfo;
  readonly code: number;
  readonly index: number;
  readonly alterOptiId: number;
}

const UI = 'recharge/ui/cz_img_';
/** Pictures for the goods, from the cheapest to the most expensive. */
const tiers = [
  { ground: 'pzk01', points: 'dq1', vouchers: 'jq1' },
  { ground: 'pzk01', points: 'dq1', vouchers: 'jq1' },
  { ground: 'pzk02', points: 'dq2', vouchers: 'jq2' },
  { ground: 'pzk03', points: 'dq3', vouchers: 'jq3' },
  { ground: 'pzk04', points: 'dq4', vouchers: 'jq4' },
  { ground: 'pzk05', points: 'dq5', vouchers: 'jq5' },
  { ground: 'pzk06', points: 'dq7', vouchers: 'jq5' },
];

/** Cell for goods that cost money. A tap starts the purchase. */
export class RechargeItem extends BaseItemRender<RechargeItemData> {
  private readonly ui = this.parts({
    img_bg: GameSprite,
    img_icon: GameSprite,
    img_canGet: GameSprite,
    img_price_icon: GameSprite,
    gp_double: Node,
    blb_extnum: Label,
    blb_obtain: Label,
    blb_price: Label,
  });

  override onLoad(): void {
    super.onLoad();
    const { globalIAPIcon } = SDKMgr.Ins;
    this.ui.img_price_icon.source = globalIAPIcon;
    this.ui.img_price_icon.node.active = globalIAPIcon !== '';
    const button = this.getComponent(GameButton);
    if (button) this.onTap(button, this.handleTap);
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, index } = this.data;
    const tier = tiers[Math.max(0, tiers.length - 1 - index)];
    const bonus = bonusOf(info);
    ui.img_bg.source = UI + tier.ground;
    ui.img_icon.source = UI + (info.module_id === Market.Points ? tier.points : tier.vouchers);
    ui.gp_double.active = bonus > 0;
    ui.blb_extnum.string = String(bonus);
    ui.blb_obtain.string = String(info.diamond);
    ui.img_canGet.source = EntityDataLoader.Ins.iconOf([...thingOf(info), info.diamond]);
    ui.blb_price.string = priceOf(info);
  }

  private handleTap(): void {
    const { info } = this.data;
    if (info.module_id === Market.Vouchers && !RechargeModule.Ins.isRechargeVouchersOpen()) {
      PopMgr.Ins.addMidMsg(i18n('活动尚未开启，不可购买金券礼包'));
    } else RechargeMgr.Ins.purchase(info);
  }
}

function priceOf({ price, price_sdk, price_name }: GoodsInfo): string {
  const { globalIAPRate, globalIAPSuffix } = SDKMgr.Ins;
  const language = LanguageUtils.getInstance();
  const text = (amount: number) => language.getPriceTextByLan(amount * globalIAPRate, globalIAPSuffix);
  if (!price_name) return text(price_sdk || price);
  return language.getLanguage() === 'TW' ? text(price) : price_name;
}
