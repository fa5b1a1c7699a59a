import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { httpParams } from '#extension/http/HttpMgr';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';

/** Called with the reason of a failure, or with undefined after success. */
type Done = (fault: string | undefined) => void;

/** Sends a request to the account service. The session key proves who the player is. */
function ask(action: string, fields: Record<string, string>, done: Done): void {
  const role = AgentMgr.Ins.loginR?.role;
  const params = httpParams({
    action,
    player_id: String(role?.playerId ?? ''),
    session_key: role?.sessionkey ?? '',
    ...fields,
  });
  GameHttp.get(HostType.Center, params, (_error, text) => {
    const { code, msg } = (tryReadJson(text) ?? {}) as { code?: number; msg?: string };
    // Another player may have logged in meanwhile, whose account the answer isn't about.
    const isSame = AgentMgr.Ins.loginR?.role?.playerId === role?.playerId;
    done(Number(code) === 200 && isSame ? undefined : i18n((isSame && msg) || '请求失败，请重试'));
  });
}

/** Binds a phone to the account, after its owner has typed in the code that was sent to it. */
export const phoneService = {
  sendCode: (mobile: string, done: Done): void => ask('mobile_code', { mobile }, done),
  bind: (phone: { real_name: string; mobile: string; mobile_code: string }, done: Done): void =>
    ask('mobile_bind', phone, done),
};
