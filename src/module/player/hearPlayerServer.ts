import { AgentMgr } from '#core/agent/AgentMgr';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { releases } from '#core/stage/releases';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonTipsDialog } from '#module/common/views';
import { EntityType, PushRewardSource } from '#proxy/proto/CommonProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { i18n } from '#runtime/i18n';
import type { PlayerModule } from './PlayerModule';
import { PlayerModuleEventType as PlayerEvent } from './PlayerModuleEventType';

const LOGGED_IN_ELSEWHERE = 10143;
const OLD_CLIENT = 11509;

/** Stores what the server sends about players. */
export function hearPlayerServer(player: PlayerModule): void {
  const proxy = PlayerInfoProxy.Ins;
  const parser = EntityDataParser.Ins;

  // Experience may have been lost with the old connection, so after a reconnect the server's values hold. Rewards
  // that were waiting in the client were added before, and are in the server's values, too.
  LoginGameProxy.Ins.listen('GetLoginGameCommonInfoR', (_, [{ playerInfo }]) => {
    if (playerInfo?.info) player.setLevel(playerInfo.info.level, playerInfo.info.exp);
  });

  proxy.listen('GetPlayerInfoR', (_, [{ info, playerVip, playerMoney }]) => {
    if (info) player.onRequestPlayerInfo(info);
    if (playerVip) player.updateVipInfo(playerVip);
    // `WalletModule` has stored the server's money, which contains rewards that were still waiting here.
    if (playerMoney) parser.settle(EntityType.EEntityTypeMoney);
  });
  proxy.listen('PlayerInfoP', (_, [{ info }]) => {
    if (info) player.onPlayerInfoPush(info);
  });
  proxy.listen('ChangeNameR', (_, [{ clientCost }]) => {
    const login = AgentMgr.Ins.loginGameR;
    if (login) login.isCreated = true;
    parser.handleClientRewardAndCost(undefined, clientCost);
  });

  proxy.listen('GetPublicPlayerR', (_, [{ publicPlayer }, args]) => {
    if (publicPlayer) player.onPublicPlayerInfoR(publicPlayer, args);
  });
  proxy.listen('GetPublicPlayerDetailInfoR', (_, [reply, args]) => {
    player.onPublicPlayerDetailInfoR(reply, args);
  });
  proxy.listen('GetMultiBasePlayerInfosR', (_, [{ baseInfos }, args]) => {
    player.onMultiBasePlayerInfosRResponse(baseInfos, args);
  });
  proxy.listen('GetBasePlayerInfoR', (_, [{ baseInfo }, [first]]) => {
    player.dispatchEvent(PlayerEvent.GetBasePlayerInfoRResponse, baseInfo, first);
  });
  proxy.listen('GetPublicPlayerMasterR', (_, [reply, args]) => {
    player.dispatchEvent(PlayerEvent.onGetPublicPlayerMasterInfoR, reply, ...args);
  });
  proxy.listen('GetPublicPlayerMastersR', (_, [reply, args]) => {
    player.dispatchEvent(PlayerEvent.onGetPublicPlayerMastersRResponse, reply, ...args);
  });

  proxy.listen('PushRechargeP', (_, [{ playerVipInfo, clientReward }]) => {
    if (playerVipInfo) player.updateVipInfo(playerVipInfo);
    parser.handleClientRewardAndCost(clientReward);
  });
  proxy.listen('PushPlayerVipP', (_, [{ playerVipInfo }]) => {
    if (playerVipInfo) player.updateVipInfo(playerVipInfo);
  });
  proxy.listen('GetVipLevelGiftR', (_, [{ clientReward, clientCost, playerVip }]) => {
    parser.handleClientRewardAndCost(clientReward, clientCost);
    if (playerVip) player.updateVipInfo(playerVip);
  });
  proxy.listen('PushRewardP', (_, [{ rewardSource, clientReward, clientCost }]) => {
    const isAsked = rewardSource === PushRewardSource.Redeem;
    parser.handleClientRewardAndCost(clientReward, clientCost, isAsked);
  });
  proxy.listen('LevelUpRewardP', (_, [news]) => {
    // Added here, as the panel only shows the reward and may never open.
    parser.handleClientRewardAndCost(news.clientReward, undefined, false);
    player.dispatchEvent(PlayerEvent.LevelUpRewardPush, news);
  });

  proxy.listen('GetBindPhoneCheckInfoR', (_, [reply]) => {
    player.checkBindPhoneQualificationByServerData(reply);
  });
  proxy.listen('SureBindPhoneSuccessR', () => UIMgr.Ins.open('BindPhonePanelResult', UILayerType.View));

  proxy.listen('OnNewDayP', () => {
    player.dispatchEvent(PlayerEvent.OnNewDayPush);
    GameMgr.Ins.onNewDay();
  });
  // After a reload, the page would log in by itself and end the game on the other device.
  releases.autoPlays.push(isPlayedElsewhere);
  proxy.listen('PushErrorP', (_, [{ err }]) => {
    if (err === LOGGED_IN_ELSEWHERE) leaveToOtherDevice();
    else if (err === OLD_CLIENT) SDKMgr.Ins.onVersionUpdate();
  });
}

/** Whether the dialog of `leaveToOtherDevice` is open. All others are on another layer. */
const isPlayedElsewhere = () => UIMgr.Ins.getLayerOf(CommonTipsDialog) === UILayerType.Post;

/** Leaves the game and shows a dialog that leads back to the login. */
function leaveToOtherDevice(): void {
  CommonModule.Ins.leaveToOtherDevice();
  // Above all other screens: the end of a battle would close it among them, and nothing else leads out of the game.
  UIMgr.Ins.open(CommonTipsDialog, UILayerType.Post, {
    commonTips: [{ text: i18n('该账号已在其他地方登录'), style: { size: 26, textColor: '#454545' } }],
    noOKBtn: true,
    btnStyle: { cancel: { text: '返回登录', color: BTN_COLOR.BLUE } },
    clickBtnClose: true,
    clickCB: () => GameMgr.Ins.restart(),
  });
}
