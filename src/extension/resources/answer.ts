import { LogMgr } from '#runtime/LogMgr';

/** Receives either an error or a result; the other one is null. */
export type LoadCallback<T> = (error: Error | null, result: T | null) => void;

/** Passes the result of a load to a callback. An error thrown by the callback is logged, not passed to it again. */
export function answer<T>(loading: Promise<T | null>, callback: LoadCallback<T>): void {
  loading
    .then(
      (result) => callback(null, result),
      (error) => callback(error instanceof Error ? error : new Error(String(error)), null),
    )
    .catch((error) => LogMgr.logError('The callback of a load failed', error));
}
