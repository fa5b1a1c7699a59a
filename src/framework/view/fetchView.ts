import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#runtime/LogMgr';
import type { ViewRef } from './viewRef';

/** Loads a screen's code and prefab ahead of its opening. Returns whether that has succeeded. */
export async function fetchView(ref: ViewRef<unknown> | undefined): Promise<boolean> {
  if (!ref) return false;
  try {
    const type = await ref.load();
    return await new Promise((resolve) => {
      ResourceManager.sInstance.load(new type().skinName, PrefabAsset, (_error, prefab) =>
        resolve(prefab !== null),
      );
    });
  } catch (error) {
    LogMgr.logWarning(`View "${ref.name}" could not be loaded ahead`, error);
    return false;
  }
}
