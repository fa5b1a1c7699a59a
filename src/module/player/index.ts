import './views';
import { addReportFacts } from '#core/sdk/reportFacts';
import { WalletModule } from '#framework/service/WalletModule';
import { expKinds } from '#module/common/entites/expKinds';
import { EExpType_Exp_Enum } from '#proxy/proto/ExpProto';
import { EPropertyType_Property_Enum } from '#proxy/proto/PropertyProto';
import { PlayerModule } from './PlayerModule';

expKinds[EExpType_Exp_Enum.EExpTypePlayer] = {
  owned: () => PlayerModule.Ins.playerInfo?.exp ?? 0,
  add: (amount) => PlayerModule.Ins.onGetExp(amount),
};
expKinds[EExpType_Exp_Enum.EExpTypeVip] = {
  owned: () => PlayerModule.Ins.playerVip.exp,
  // The server tells the new VIP record itself.
  add: () => {},
};

addReportFacts(() => {
  const { playerInfo: info, playerVip: vip } = PlayerModule.Ins;
  if (!info) return {};
  return {
    role_id: info.playerId,
    role_name: info.name,
    role_fightCap: info.fightCap,
    role_level: info.level,
    vip_level: vip.vipLevel,
    money: WalletModule.Ins.getCurrency(EPropertyType_Property_Enum.EPropertyTypeDiamond),
    rolePayTotal: vip.rechargeInfo.totalMoney,
  };
});
