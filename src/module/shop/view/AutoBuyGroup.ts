import { RefreshShopLO, ShopLO, VipLO } from '#config/table/shops';
import { Node } from '#engine/scene/Node';
import { Toggle, ToggleEvent } from '#engine/ui/Toggle';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { SubView } from '#framework/view/base/SubView';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { PlayerModule } from '#module/player/PlayerModule';
import { ShopType, type SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';
import { i18n } from '#runtime/i18n';
import { chooseGoods } from '../chooseGoods';
import type { ShopUIItemData } from '../items/ShopUIItem';
import { ShopModule } from '../ShopModule';
import { ShopAutoBuyPanel } from '../views';

/** Automatic purchases on the black market: goods that the player has picked are bought once after each refresh. */
export class AutoBuyGroup extends SubView {
  private readonly ui = this.parts({
    gp_autoBuy: Node,
    check_autoBuy: Toggle,
    btn_autoBuy: CommonButtonComponent,
  });
  private type = 0;
  private info: SShopInfo_Shop_S2C | undefined;
  private goods: readonly ShopUIItemData[] = [];

  draw(type: number, info: SShopInfo_Shop_S2C | undefined, goods: readonly ShopUIItemData[]): void {
    Object.assign(this, { type, info, goods });
    const { gp_autoBuy, check_autoBuy, btn_autoBuy } = this.ui;
    const isMarket = type === ShopType.ShopTypeRefresh;
    gp_autoBuy.active = isMarket;
    check_autoBuy.node.active = isAllowed();
    check_autoBuy.isChecked = info?.autoBuyInfo?.autoSwitch ?? false;
    UIUtils.setGrey(btn_autoBuy.node, !isAllowed());
    // Starts after the drawing, as the purchase causes another one.
    if (isMarket && info) this.timers.after(0, this.buy);
    else this.timers.stop(this.buy);
  }

  start(): void {
    const { check_autoBuy, btn_autoBuy } = this.ui;
    this.hear(check_autoBuy.node, ToggleEvent.Toggled, this.onToggle);
    this.onTap(btn_autoBuy, this.onList);
  }

  stop(): void {
    this.hearing.end();
  }

  /** Saves the switch. After a failure the check box returns to the server's state. */
  private onToggle(): void {
    const { check_autoBuy } = this.ui;
    ShopModule.Ins.setAutoBuySwitch(this.type, check_autoBuy.isChecked, () => {
      check_autoBuy.isChecked = ShopModule.Ins.infoOf(this.type)?.autoBuyInfo?.autoSwitch ?? false;
    });
  }

  private onList(): void {
    if (!isAllowed()) {
      PopMgr.Ins.show(i18n('VIP等级${0}可解锁', allowingLevel()));
      return;
    }
    const info = RefreshShopLO.store
      .getValues()
      .filter(({ shopType }) => shopType === this.type)
      .sort((a, b) => a.id - b.id)
      .flatMap(({ id, grid }): ShopUIItemData[] => {
        const data = ShopLO.get(id);
        return data ? [{ data, shopType: this.type, grid, hasWholeLifeCard: false }] : [];
      });
    UIMgr.Ins.open(ShopAutoBuyPanel, UILayerType.View, { info });
  }

  private buy(): void {
    const auto = this.info?.autoBuyInfo;
    if (!auto?.autoSwitch || auto.autoBuyDt || !isAllowed()) return;
    const goods = chooseGoods(this.goods, [...auto.autoBuyIds]);
    // The server does this once for the present goods, so the player must have picked some first.
    if (goods.length) ShopModule.Ins.BuyGoodsBatch(this.type, goods);
  }
}

const vipLevel = () => PlayerModule.Ins.playerVip.vipLevel;

const isAllowed = () => Boolean(VipLO.get(vipLevel())?.shopAutoBuy);

/** Next VIP level that allows automatic purchases; 0: there is none. */
function allowingLevel(): number {
  const last = VipLO.store.length - 1;
  for (let level = vipLevel() + 1; level < last; level++) if (VipLO.get(level)?.shopAutoBuy) return level;
  return 0;
}
