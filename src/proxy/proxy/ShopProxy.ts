import { PopMgr } from '#framework/view/PopMgr';
import * as ShopProto from '#proxy/proto/ShopProto';
import { i18n } from '#runtime/i18n';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** The shops that have goods of their own. */
export class ShopProxy extends proxyOf(ShopProto, {
  bareCallback: ['RefreshGoodsR'],
  // Claims for advertisements are repeated only if they haven't counted.
  repeatable: ['RefreshGoodsByADR'],
}) {
  static get Ins(): ShopProxy {
    return single(ShopProxy);
  }

  constructor() {
    super();
    this.listen('RefreshGoodsByADR', () => PopMgr.Ins.addMidMsg(i18n('刷新成功')));
  }
}
