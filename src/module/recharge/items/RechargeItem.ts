import { GoodsCell } from '#component/ui/row/GoodsCell';
import { RowState } from '#component/ui/row/RowState';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { LanguageUtils } from '#core/utils/LanguageUtils';
import { i18n } from '#framework/runtime/i18n';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { EEntityType_Common_Enum as EntityType } from '#proxy/proto/CommonProto';
import { EPropertyType_Property_Enum as Currency } from '#proxy/proto/PropertyProto';
import type { GoodsInfo } from '../GoodsInfo';
import { RechargeMgr } from '../RechargeMgr';

/** Diamonds and their price. A tap on it pays. */
export class RechargeItem extends BaseItemRender<GoodsInfo> {
  private readonly ui = this.parts({ goods: GoodsCell });

  override dataChanged(): void {
    const goods = this.data;
    const { globalIAPRate, globalIAPSuffix } = SDKMgr.Ins;
    const price = (goods.price_sdk ?? goods.price) * globalIAPRate;
    this.ui.goods.data = {
      state: RowState.Open,
      good: { type: EntityType.EEntityTypeMoney, code: Currency.EPropertyTypeDiamond, num: goods.diamond },
      name: i18n(goods.product_name),
      note: goods.buy_num > 0 ? '' : i18n('首购赠${0}', goods.diamond),
      action: goods.price_name ?? LanguageUtils.getInstance().getPriceTextByLan(price, globalIAPSuffix),
      onTap: () => RechargeMgr.Ins.purchase(goods),
    };
  }
}
