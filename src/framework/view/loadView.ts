import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { BaseView } from './base/BaseView';
import { loadPrefab } from './loadPrefab';
import { type ViewClass, ViewRef } from './viewRef';
import { waitAtMost } from './waitAtMost';

/** Maximum seconds for which a screen waits for its first page: a stalled load may take minutes. */
const MAX_PAGE_WAIT = 2;

/**
 * Loads a screen's code and its prefab, and those of its first page. The caller builds the nodes, if the screen is still
 * wanted by then.
 */
export async function loadView(
  source: ViewRef<unknown> | ViewClass,
): Promise<[view: BaseView<never>, prefab: PrefabAsset]> {
  const isRef = source instanceof ViewRef;
  const page = isRef && source.firstPage?.();
  // If this fails, the page loads again when the screen shows it.
  const pageLoad = page && loadView(page).catch(() => undefined);
  const type = isRef ? await source.load() : source;
  const view = new type();
  const prefab = await loadPrefab(view.skinName);
  if (pageLoad) await waitAtMost(MAX_PAGE_WAIT, pageLoad);
  return [view, prefab];
}
