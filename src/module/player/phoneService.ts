import { AgentMgr } from '#core/agent/AgentMgr';
import { HostType } from '#core/agent/HostType';
import { GameHttp } from '#core/http/GameHttp';
import { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';

/** Hears why it didn't work; nothing: it did. */
type Done = (fault: string | undefined) => void;

/** The game's own key proves whose account it is. */
function ask(action: string, fields: Record<string, string>, done: Done): void {
  const role = AgentMgr.Ins.loginR?.role;
  const params = new Dictionary<string, string | number>()
    .add('action', action)
    .add('player_id', String(role?.playerId ?? ''))
    .add('session_key', role?.sessionkey ?? '');
  for (const [name, value] of Object.entries(fields)) params.add(name, value);
  GameHttp.get(HostType.Center, params, (_error, text) => {
    const { code, msg } = (tryReadJson(text) ?? {}) as { code?: number; msg?: string };
    done(Number(code) === 200 ? undefined : i18n(msg || '请求失败，请重试'));
  });
}

/** Binds the account to a phone: its owner types in the code that was sent there. */
export const phoneService = {
  sendCode: (mobile: string, done: Done): void => ask('mobile_code', { mobile }, done),
  bind: (phone: { real_name: string; mobile: string; mobile_code: string }, done: Done): void =>
    ask('mobile_bind', phone, done),
};
