import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { keepTouch } from '#engine/input/keepTouch';
import { type HttpCallback, HttpMgr } from '#extension/http/HttpMgr';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import { PlayerModule } from './PlayerModule';

/** Asks the platform's service whether a text may be shown to other players. Screens call `checkWords`. */
export function sensitiveCheck(content: string, done: HttpCallback, args: unknown[] = []): void {
  const { playerInfo, playerVip } = PlayerModule.Ins;
  const agent = AgentMgr.Ins;
  const fields = {
    tm: TimerManager.getServerTime() * 1000,
    role_id: playerInfo?.playerId ?? '',
    role_name: playerInfo?.name ?? '',
    server_id: agent.selectServer?.s_id ?? '',
    server_name: agent.serverName,
    where: 1,
    role_level: playerInfo?.level ?? '',
    openid: agent.account,
    content,
    vip_level: playerVip.vipLevel,
    amt: playerVip.rechargeInfo.totalMoney ?? 0,
    app_id: agent.app_id,
    cch_id: agent.cch_id,
    device_id: agent.package_id,
    platform: agent.platform,
  };
  const params = new Dictionary<string, string>();
  for (const [name, value] of Object.entries(fields)) params.add(name, String(value));
  const host = AgentConfig.Ins.getHost(HostType.GameCenter) ?? '';
  const judge: HttpCallback = keepTouch((error, answer, extra) => {
    // Another player may have logged in meanwhile, who must neither send the text nor pay for it.
    const isSame = PlayerModule.Ins.playerInfo?.playerId === playerInfo?.playerId;
    if (isSame) done(error, answer, extra);
    else done(new Error('the player has left'), undefined, extra);
  });
  HttpMgr.Ins.get(host.replace('game_api', 'reportChatApi'), judge, params, args);
}

/**
 * Has a text checked that other players will read, if the platform wants that. `tell` gets the message for the author
 * if the text can't be used: `refusal` if the platform rejects it.
 */
export function checkWords(text: string, refusal: string, tell: (fault: string | undefined) => void): void {
  if (!SDKMgr.Ins.getPerformConfig<unknown>(PerformType.ChatDetect, 0)) {
    tell(undefined);
    return;
  }
  sensitiveCheck(text, (error, answer) => {
    if (error) tell(i18n('请求失败，请重试'));
    else tell(isHarmless(answer) ? undefined : i18n(refusal));
  });
}

function isHarmless(answer: string | undefined): boolean {
  const { code, data } = (tryReadJson(answer) ?? {}) as { code?: number; data?: { evil_type?: number } };
  return Number(code) === 200 && Number(data?.evil_type) === 100;
}
