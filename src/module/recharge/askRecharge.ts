import type { HttpCallback } from '#extension/http/HttpMgr';
import { clock } from '#runtime/Clock';
import { tryReadJson } from '#runtime/tryReadJson';

const REPLY_TIMEOUT = 10;

/**
 * Callback for a request that calls `done` exactly once: with the parsed reply and its text, or without a reply if the
 * request fails or times out. If there is a text but no reply, the text isn't valid JSON.
 */
export function answered<T>(done: (reply: T | undefined, text: string | undefined) => void): HttpCallback {
  let isOpen = true;
  const finish = (text?: string) => {
    if (!isOpen) return;
    isOpen = false;
    clock.cancel(timer);
    done(tryReadJson<T>(text), text);
  };
  const timer = clock.after(REPLY_TIMEOUT, () => finish());
  return (_error, text) => finish(text);
}
