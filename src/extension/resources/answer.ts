import { LogMgr } from '#runtime/LogMgr';

/** Gets an error and nothing, or no error and the result. */
export type LoadCallback<T> = (error: Error | null, result: T | null) => void;

/** Hands the outcome of a load to a callback. What fails in there is no failure of the load. */
export function answer<T>(loading: Promise<T | null>, callback: LoadCallback<T>): void {
  loading
    .then(
      (result) => callback(null, result),
      (error) => callback(error instanceof Error ? error : new Error(String(error)), null),
    )
    .catch((error) => LogMgr.logError('Whoever asked for a file failed when it came', error));
}
