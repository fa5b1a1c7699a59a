import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { BaseView } from './base/BaseView';
import { loadPrefab } from './loadPrefab';
import { type ViewClass, ViewRef } from './viewRef';

/** Loads a screen's code and its prefab. The caller builds the nodes, if the screen is still wanted by then. */
export async function loadView(
  source: ViewRef<unknown> | ViewClass,
): Promise<[view: BaseView<never>, prefab: PrefabAsset]> {
  const type = source instanceof ViewRef ? await source.load() : source;
  const view = new type();
  return [view, await loadPrefab(view.skinName)];
}
