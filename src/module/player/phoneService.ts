import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';

/** Called with the reason of a failure, or with undefined after success. */
type Done = (fault: string | undefined) => void;

/** Sends a request to the account service. The session key proves who the player is. */
function ask(action: string, fields: Record<string, string>, done: Done): void {
  const role = AgentMgr.Ins.loginR?.role;
  const params = new Dictionary<string, string | number>()
    .add('action', action)
    .add('player_id', String(role?.playerId ?? ''))
    .add('session_key', role?.sessionkey ?? '');
  for (const [name, value] of Object.entries(fields)) params.add(name, value);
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
