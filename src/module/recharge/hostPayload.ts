import { AgentMgr } from '#core/agent/AgentMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import type { PurchaseVO } from './PurchaseVO';

/** Details of a purchase for the host's own payment, as JSON. */
export function hostPayload(purchase: PurchaseVO): string {
  const { account, platform, selectServer } = AgentMgr.Ins;
  const { playerInfo, playerVip } = PlayerModule.Ins;
  const { itemId, itemName, itemPrice, playerId, serverId } = purchase;
  const level = playerInfo?.level ?? 0;
  const reserved = {
    player_id: playerId,
    player_level: level,
    area: serverId,
    areaName: purchase.serverName,
    item_id: itemId,
    platform,
    uuid: account,
  };
  return JSON.stringify({
    method: 'goPurchase',
    itemId,
    itemSDKId: purchase.itemSDKId,
    itemPrice,
    localPrice: itemPrice,
    count: purchase.count,
    orderId: purchase.orderID,
    itemOriginPrice: itemPrice,
    price_currency_code: purchase.price_currency_code || 'USD',
    itemName,
    itemDesc: itemName,
    prepare_id: purchase.prepare_id,
    reserved: encodeURI(JSON.stringify(reserved)),
    playerId,
    name: purchase.playerName,
    serverId: Number(selectServer?.s_id ?? 0),
    serverName: selectServer?.s_name,
    rate: 10,
    uuid: account,
    level,
    sdkExt: purchase.sdkExt,
    vipLevel: playerVip.vipLevel,
    coinName: '',
  });
}
