import { PopMgr } from '#framework/view/PopMgr';
import * as FriendProto from '#proxy/proto/FriendProto';
import { i18n } from '#runtime/i18n';
import { single } from '#runtime/single';
import { proxyOf } from './BaseProxy';

const { GiveOperation, QuickGetAndGiveOperation } = FriendProto.FriendGoodsOperationType_Friend_Enum;

/** Arguments of a gift request that its reply needs. */
interface GiftArgs {
  readonly operationType?: number;
  /** At least one friend could be given something. */
  readonly canGive?: boolean;
}

/** Friends, their gifts and their cans. */
export class FriendProxy extends proxyOf(FriendProto, {
  ownErrors: ['ChalMasterR'],
  repeatable: ['RefreshPetListR'],
}) {
  static get Ins(): FriendProxy {
    return single(FriendProxy);
  }

  constructor() {
    super();
    this.listen('AddFriendR', () => PopMgr.Ins.addMidMsg(i18n('申请好友成功')));
    this.listen('AgreeRequestR', () => PopMgr.Ins.addMidMsg(i18n('同意申请成功')));
    this.listen('RejectRequestR', () => PopMgr.Ins.addMidMsg(i18n('拒绝申请成功')));
    this.listen('DelFriendR', () => PopMgr.Ins.addMidMsg(i18n('删除好友成功')));
    this.listen('FreePetPlayerR', () => PopMgr.Ins.show(i18n('放生成功')));
    this.listen('RefreshRecommendListR', () => PopMgr.Ins.show(i18n('刷新成功')));
    this.listen('FakeFriendShareR', () => PopMgr.Ins.show(i18n('分享成功')));
    this.listen('OperateFriendGoodsR', (_, [, [gift]]) => {
      const { operationType, canGive } = (gift ?? {}) as GiftArgs;
      const gave = operationType === GiveOperation || (operationType === QuickGetAndGiveOperation && canGive);
      if (gave) PopMgr.Ins.show(i18n('赠送成功'));
    });
    this.listen('NewRequestP', (_, [{ requestInfo }]) => {
      const name = requestInfo?.baseInfo?.name;
      if (name) PopMgr.Ins.show(i18n('${0}申请添加您为好友', name));
    });
  }
}
