import { LogMgr } from '#runtime/LogMgr';
import { loadView } from './loadView';
import type { ViewRef } from './viewRef';

/** Loads a screen's code and prefab ahead of its opening. Returns whether that has succeeded. */
export async function fetchView(ref: ViewRef<unknown> | undefined): Promise<boolean> {
  if (!ref) return false;
  try {
    await loadView(ref);
    return true;
  } catch (error) {
    LogMgr.logWarning(`View "${ref.name}" could not be loaded ahead`, error);
    return false;
  }
}
