import type { Dictionary } from '#runtime/Dictionary';
import { md5 } from '#runtime/Digest';
import { i18n } from '#runtime/i18n';
import { Listener } from '#runtime/Listener';
import { single } from '#runtime/single';

export type HttpParams = Dictionary<string, string | number>;

/** Gets an error or the response text, and the caller's list when it holds anything. */
export type HttpCallback = (error: Error | undefined, text: string | undefined, args?: unknown) => void;

/** What the host offers for HTTP. */
export type HttpSender = (
  url: string,
  init: { method: string; body?: string },
) => Promise<{ status: number; text: string }>;

/** Milliseconds after which nobody waits for an answer any more. */
const LONGEST_WAIT = 20_000;

async function fetchText(url: string, init: { method: string; body?: string }) {
  const response = await fetch(url, { ...init, signal: AbortSignal.timeout(LONGEST_WAIT) });
  return { status: response.status, text: await response.text() };
}

/** Everything but ideographs, ASCII letters and digits. */
const SPECIAL = /[^\u4E00-\u9FA5a-zA-Z0-9]/;
const SECRET_VALUES = /([?&](?:token|password)=)[^&]*/gi;
/** Whoever reads such an address could order or pay for the player, so only its host is told. */
const PRIVATE = /[?&](?:session_key|order_id)=/i;

/** All of the client's HTTP traffic. Retries are the callers'. */
export class HttpMgr extends Listener {
  static get Ins(): HttpMgr {
    return single(HttpMgr);
  }

  /** Set by the channel configuration; also chooses between secure and plain sockets. */
  isHttps = false;
  /** Handed in on hosts without `fetch`, and by tests. */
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

  /** The digest of the parameters in their own order, without a key. */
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

/** A name that was cut in the middle of a character has no address. */
function encode(value: string | number): string {
  return encodeURIComponent(String(value).replace(/\p{Surrogate}/gu, '\ufffd'));
}

function forLog(url: string): string {
  return PRIVATE.test(url) ? url.replace(/\?.*/s, '') : url.replace(SECRET_VALUES, '$1***');
}
