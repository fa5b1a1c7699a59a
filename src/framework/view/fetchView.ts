import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#framework/runtime/LogMgr';
import type { ViewRef } from './viewRef';

/** Fetches a screen's code and prefab ahead of its opening. */
export async function fetchView(ref: ViewRef<unknown> | undefined): Promise<void> {
  if (!ref) return;
  try {
    const type = await ref.load();
    ResourceManager.sInstance.load(new type().skinName, PrefabAsset);
  } catch (error) {
    LogMgr.logWarning(`${ref.name} is not at hand yet`, error);
  }
}
