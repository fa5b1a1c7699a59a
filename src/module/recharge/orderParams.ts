import { AgentMgr } from '#core/agent/AgentMgr';
import { PerformType } from '#core/constant/PerformType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { HttpParams } from '#extension/http/HttpMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { Dictionary } from '#runtime/Dictionary';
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
  const params: HttpParams = new Dictionary<string, string | number>()
    .add('action', String(action))
    .add('device_id', '')
    .add('flag', 'custom');
  if (client.app_id) {
    params
      .add('app_id', client.app_id)
      .add('cch_id', client.cch_id)
      .add('package_id', client.package_id)
      .add('token', client.sdkToken);
  }
  return params
    .add('gold', String(purchase.gold))
    .add('goldEx', String(purchase.goldEx))
    .add('level', String(player?.level ?? 0))
    .add('money', String(purchase.itemPrice))
    .add('name', purchase.playerName)
    .add('os_code', client.osCode)
    .add('platform', client.platform)
    .add('player_id', String(purchase.playerId || ''))
    .add('product_id', purchase.itemId)
    .add('month_card', String(purchase.isMonthCard))
    .add('purchase_type', String(purchase.type))
    .add('regist_dt', String(player?.createDt ?? 0))
    .add('server_id', purchase.serverId)
    .add('server_name', purchase.serverName)
    .add('sub_platform', client.subPlatform)
    .add('udid', client.account)
    .add('user_id', purchase.userID)
    .add('code', purchase.code)
    .add('itemSDKId', purchase.itemSDKId)
    .add('itemName', purchase.itemName)
    .add('modulePayExt', encodeURIComponent(JSON.stringify(purchase.modulePayExt)))
    .add('ext', JSON.stringify(SDKMgr.Ins.getOrderExt))
    .add('session_key', client.session_key);
}
