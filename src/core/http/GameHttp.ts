import { AgentConfig } from '#core/agent/AgentConfig';
import type { HostType } from '#core/agent/HostType';
import { type HttpCallback, HttpMgr, type HttpParams } from '#extension/http/HttpMgr';
import { i18n } from '#runtime/i18n';
import { LogMgr } from '#runtime/LogMgr';
import { signatureOf, signed } from './signed';

/** HTTP method of a signed request. The signature is the same for both. */
export enum GameHttpMethodType {
  Get = 0,
  Post = 1,
}

/** Signed requests to the account and directory service. */
export class GameHttp {
  /** Signs `params`, which gain the common fields, and sends them to the host of a service. */
  static get(type: HostType, params: HttpParams, callback?: HttpCallback): void {
    const config = AgentConfig.Ins;
    const host = config.getHost(type);
    if (host) HttpMgr.Ins.get(host, callback, signed(params, config.PtId));
    else {
      LogMgr.logError('host 不存在', type);
      callback?.(new Error(i18n('请求失败')), undefined);
    }
  }

  static calSign(params: HttpParams, _method: GameHttpMethodType): string {
    return signatureOf(params);
  }
}
