import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/PerformType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { type HttpParams, httpParams } from '#extension/http/HttpMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import type { PurchaseVO } from './PurchaseVO';

/** Whether the player pays in a browser through a link, because the host can't take payments. */
export const isPaidByLink = (): boolean =>
  Boolean(SDKMgr.Ins.getPerformConfig(PerformType.IosUrlRecharge, false));

/** Parameters of the request that creates an order. */
export function orderParams(purchase: PurchaseVO): HttpParams {
  const client = AgentMgr.Ins;
  const player = PlayerModule.Ins.playerInfo;
  const action = isPaidByLink()
    ? 'get_order_gp'
    : SDKMgr.Ins.getPerformConfig(PerformType.CustomPayAction, 'getOrder');
  const { app_id, cch_id, package_id, sdkToken } = client;
  return httpParams({
    action: String(action),
    device_id: '',
    flag: 'custom',
    ...(app_id && { app_id, cch_id, package_id, token: sdkToken }),
    gold: String(purchase.gold),
    goldEx: String(purchase.goldEx),
    level: String(player?.level ?? 0),
    money: String(purchase.itemPrice),
    name: purchase.playerName,
    os_code: client.osCode,
    platform: client.platform,
    player_id: String(purchase.playerId || ''),
    product_id: purchase.itemId,
    month_card: String(purchase.isMonthCard),
    purchase_type: String(purchase.type),
    regist_dt: String(player?.createDt ?? 0),
    server_id: purchase.serverId,
    server_name: purchase.serverName,
    sub_platform: client.subPlatform,
    udid: client.account,
    user_id: purchase.userID,
    code: purchase.code,
    itemSDKId: purchase.itemSDKId,
    itemName: purchase.itemName,
    modulePayExt: encodeURIComponent(JSON.stringify(purchase.modulePayExt)),
    ext: JSON.stringify(SDKMgr.Ins.getOrderExt),
    session_key: client.session_key,
  });
}
