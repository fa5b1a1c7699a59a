import { abortAfter } from '#runtime/abortAfter';
import { Dictionary } from '#runtime/Dictionary';
import { md5 } from '#runtime/Digest';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

export type HttpParams = Dictionary<string, string | number>;

/** The parameters of a request, in the order of the object's members. */
export function httpParams(values: Readonly<Record<string, string | number>>): HttpParams {
  const params: HttpParams = new Dictionary();
  for (const [name, value] of Object.entries(values)) params.add(name, value);
  return params;
}

/** Receives an error or the response text, and the caller's `args` unless they are empty. */
export type HttpCallback = (error: Error | undefined, text: string | undefined, args?: unknown) => void;

/** Sends one HTTP request; each host may have its own implementation. */
export type HttpSender = (
  url: string,
  init: { method: string; body?: string },
) => Promise<{ status: number; text: string }>;

/** Milliseconds until a request without a response fails. */
const REQUEST_TIMEOUT = 20_000;

async function fetchText(url: string, init: { method: string; body?: string }) {
  const response = await fetch(url, { ...init, signal: abortAfter(REQUEST_TIMEOUT) });
  return { status: response.status, text: await response.text() };
}

/** Any character but ideographs, ASCII letters and digits. */
const SPECIAL = /[^\u4E00-\u9FA5a-zA-Z0-9]/;
const SECRET_VALUES = /([?&](?:token|password)=)[^&]*/gi;
/** Addresses whose query stays out of the log entirely: with it, orders could be placed for the player. */
const PRIVATE_QUERY = /[?&](?:session_key|order_id)=/i;

/** Sends all HTTP requests of the client. Callers retry by themselves. */
export class HttpMgr extends Listener {
  static get Ins(): HttpMgr {
    return single(HttpMgr);
  }

  /** Set by the channel configuration; also chooses between secure and plain sockets. */
  isHttps = false;
  /** Replaced on hosts without `fetch`, and in tests. */
  sender: HttpSender = fetchText;

  get(address: string, callback?: HttpCallback, params?: HttpParams, args: unknown[] = []): void {
    const url = encodeURI(address) + writeQuery(params);
    this.log(`【HttpMgr】get: ${forLog(url)}`);
    this.request(url, { method: 'GET' }, callback, args.length ? args : undefined);
  }

  post(address: string, body: string | undefined, callback?: HttpCallback): void {
    this.log(`【HttpMgr】Post: ${forLog(address)}`);
    this.request(encodeURI(address), { method: 'POST', body }, callback, body || undefined);
  }

  /** MD5 digest of the parameters in their given order, without a key. */
  encrypyByMD5(params: HttpParams): string {
    return md5([...params].map(([name, value]) => `${name}=${value}`).join('&'));
  }

  /** Whether a name holds nothing but ideographs, letters and digits. */
  checkStrLegal(text: string, check: boolean): boolean {
    if (!check || !SPECIAL.test(text)) return true;
    this.log('不能包含特殊字符');
    return false;
  }

  private async request(
    url: string,
    init: { method: string; body?: string },
    callback?: HttpCallback,
    args?: unknown,
  ) {
    const answer = await this.sender(url, init).catch(() => undefined);
    this.log(`【HttpMgr】Response: ${forLog(url)}`);
    const good = answer !== undefined && answer.status >= 200 && answer.status < 300;
    if (!good) this.logWarning(`【HttpMgr】请求失败:${forLog(url)}`);
    try {
      if (good) callback?.(undefined, answer.text, args);
      else callback?.(new Error(i18n('请求失败')), undefined, args);
    } catch (error) {
      this.logError('The handler of an HTTP answer failed', error);
    }
  }
}

function writeQuery(params: HttpParams | undefined): string {
  if (!params?.length) return '';
  const pairs = [...params].map(([name, value]) => `${encode(name)}=${encode(value)}`);
  return `?${pairs.join('&')}`;
}

/** Replaces half characters first, which a shortened name may end with: `encodeURIComponent` throws on them. */
function encode(value: string | number): string {
  return encodeURIComponent(String(value).replace(/\p{Surrogate}/gu, '\ufffd'));
}

function forLog(url: string): string {
  return PRIVATE_QUERY.test(url) ? url.replace(/\?.*/s, '') : url.replace(SECRET_VALUES, '$1***');
}
