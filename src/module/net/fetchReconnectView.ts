import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { LogMgr } from '#framework/runtime/LogMgr';
import { NetRecontentView } from './views';

/** Fetches the screen that brings the line back while there is a line to fetch it over. */
export async function fetchReconnectView(): Promise<void> {
  try {
    const type = await NetRecontentView.load();
    ResourceManager.sInstance.load(new type().skinName, PrefabAsset);
  } catch (error) {
    LogMgr.logWarning('The reconnect screen is not at hand', error);
  }
}
