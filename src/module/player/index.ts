import './views';
import { playerHeads } from '#component/player/PlayerHeadDataComponent';
import { addReportFacts } from '#core/sdk/reportFacts';
import { WalletModule } from '#framework/service/WalletModule';
import { expKinds } from '#module/common/entites/expKinds';
import { Experience } from '#proxy/proto/ExpProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { PlayerModule, PlayerModuleEventType } from './PlayerModule';

playerHeads.own = () => PlayerModule.Ins.playerInfo;
playerHeads.vipLevel = () => PlayerModule.Ins.playerVip.vipLevel;
playerHeads.askCard = (id, seconds, asker) => PlayerModule.Ins.getPublicPlayerData(id, 0, seconds, asker);
playerHeads.hearCards = (hear) => {
  const tell = (_: unknown, [card]: Parameters<typeof hear>) => hear(card);
  PlayerModule.Ins.addListener(PlayerModuleEventType.onPublicPlayerInfoR, tell);
  return () => PlayerModule.Ins.removeListener(PlayerModuleEventType.onPublicPlayerInfoR, tell);
};

expKinds[Experience.EExpTypePlayer] = {
  owned: () => PlayerModule.Ins.playerInfo?.exp ?? 0,
  add: (amount) => PlayerModule.Ins.onGetExp(amount),
};
expKinds[Experience.EExpTypeVip] = {
  owned: () => PlayerModule.Ins.playerVip.exp,
  // The server sends the new VIP record.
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
    money: WalletModule.Ins.getCurrency(Currency.EPropertyTypeDiamond),
    rolePayTotal: vip.rechargeInfo.totalMoney,
  };
});
