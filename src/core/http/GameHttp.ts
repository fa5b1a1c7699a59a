import { above } from '#core/above';
import { AgentConfig } from '#core/agent/AgentConfig';
import type { HostType } from '#core/agent/HostType';
import { type HttpCallback, HttpMgr, type HttpParams } from '#extension/http/HttpMgr';
import { clock } from '#runtime/Clock';
import { md5 } from '#runtime/Digest';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';

/** HTTP method of a signed request. The signature is the same for both. */
export enum GameHttpMethodType {
  Get = 0,
  Post = 1,
}

/** Signed requests to the account and directory service. */
export class GameHttp {
  /**
   * Adds the common fields and the signature to `params`, and sends them to the host of a service. Common fields that
   * the caller has set stay as they are.
   */
  static get(type: HostType, params: HttpParams, callback?: HttpCallback): void {
    const { serVer, osCode, platform, subPlatform } = above.client();
    const common = { serVer, os_code: osCode, platform, subPlatform, pt_id: AgentConfig.Ins.PtId };
    for (const [name, value] of Object.entries(common)) if (!params.contains(name)) params.add(name, value);
    params.add('time', String(clock.now()));
    params.add('sign', GameHttp.calSign(params, GameHttpMethodType.Get));
    const host = AgentConfig.Ins.getHost(type);
    if (host) HttpMgr.Ins.get(host, callback, params);
    else {
      LogMgr.logError('host 不存在', type);
      callback?.(new Error(i18n('请求失败')), undefined);
    }
  }

  /** Digest of all parameters, sorted by name, and the key. */
  static calSign(params: HttpParams, _method: GameHttpMethodType): string {
    const names = params.getKeys().sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
    return md5(names.map((name) => `${name}=${params.get(name)}`).join('&') + above.client().loginKey);
  }
}

above.ask = GameHttp.get;
