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

/** Requests to the account and directory service. */
export class GameHttp {
  /** Sends a signed request. `params` gain the common fields and the signature. */
  static get(type: HostType, params: HttpParams, callback?: HttpCallback): void {
    GameHttp.send(type, signed(params, AgentConfig.Ins.PtId), callback);
  }

  /** Sends a request with just these parameters to the host of a service. */
  static send(type: HostType, params: HttpParams, callback?: HttpCallback): void {
    const host = AgentConfig.Ins.getHost(type);
    if (host) HttpMgr.Ins.get(host, callback, params);
    else {
      LogMgr.logError('host 不存在', type);
      callback?.(new Error(i18n('请求失败')), undefined);
    }
  }

  static calSign(params: HttpParams, _method: GameHttpMethodType): string {
    return signatureOf(params);
  }
}
