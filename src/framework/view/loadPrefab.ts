import { PrefabAsset } from '#engine/assets/PrefabAsset';
import { ResourceManager } from '#extension/resources/ResourceManager';

export function loadPrefab(path: string): Promise<PrefabAsset> {
  return new Promise((resolve, reject) => {
    ResourceManager.sInstance.load(path, PrefabAsset, (error, prefab) => {
      if (prefab) resolve(prefab);
      else reject(error ?? new Error(`no prefab at "${path}"`));
    });
  });
}
