import type { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { BaseView } from './base/BaseView';
import { loadPrefab } from './loadPrefab';
import { type ViewClass, ViewRef } from './viewRef';
import { waitAtMost } from './waitAtMost';

/** Maximum seconds for which a screen waits for its first part: a stalled load may take minutes. */
const MAX_PART_WAIT = 2;

/**
 * Loads a screen's code and its prefab, and those of its first part. The caller builds the nodes, if the screen is still
 * wanted by then.
 */
export async function loadView(
  source: ViewRef<unknown> | ViewClass,
): Promise<[view: BaseView<never>, prefab: PrefabAsset]> {
  const isRef = source instanceof ViewRef;
  const part = isRef && source.firstPart?.();
  const partLoad = part && loadPart(part);
  const type = isRef ? await source.load() : source;
  const view = new type();
  const prefab = await loadPrefab(view.skinName);
  if (partLoad) await waitAtMost(MAX_PART_WAIT, partLoad);
  return [view, prefab];
}

/** Never fails: the part loads again when the screen shows it. */
async function loadPart(part: ViewRef<unknown> | string): Promise<void> {
  try {
    await (typeof part === 'string' ? loadPrefab(part) : loadView(part));
  } catch {}
}
