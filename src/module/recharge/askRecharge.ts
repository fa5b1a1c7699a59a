import type { HttpCallback } from '#extension/http/HttpMgr';
import { clock } from '#runtime/Clock';
import { tryReadJson } from '#runtime/tryReadJson';

const PATIENCE = 10_000;

/**
 * Hears of a request exactly once: its answer, or nothing when it fails, can't be read or never comes. The text tells
 * the one from the other.
 */
export function answered<T>(done: (reply: T | undefined, text: string | undefined) => void): HttpCallback {
  let isOpen = true;
  const finish = (text?: string) => {
    if (!isOpen) return;
    isOpen = false;
    clock.cancel(timer);
    done(tryReadJson<T>(text), text);
  };
  const timer = clock.after(PATIENCE, () => finish());
  return (_error, text) => finish(text);
}
