import { PopMgr } from '#framework/view/PopMgr';
import * as FishingProto from '#proxy/proto/FishingProto';
import { i18n } from '#runtime/i18n';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

/** Fishing, its gear and the fish box. */
export class FishingProxy extends proxyOf(FishingProto, {
  ownErrors: ['FishingR'],
  // Auto fishing goes on by itself. It knows the catch from the server's record, and no catch is sold twice.
  repeatable: ['FishingR', 'SellFishR', 'PlaceFishR', 'FishingDailyTaskCommitR'],
  rapid: ['FishingEquipUpGradeR'],
}) {
  static get Ins(): FishingProxy {
    return single(FishingProxy);
  }

  constructor() {
    super();
    this.listen('PlaceFishR', (_, [{ fishList }]) =>
      PopMgr.Ins.addMidMsg(
        i18n(fishList.length ? '该物品已放入我的鱼缸' : '鱼缸里都是更好的鱼，它留下谢礼回家了'),
      ),
    );
  }
}
