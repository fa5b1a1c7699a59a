/*
 * Replaces the skill trees held by SkillBTDataLoader with those now on the remote root. The loader
 * is emptied first, so after a failed download the old trees are gone. Loaded is dispatched either
 * way, with the error if there was one, and the promise itself doesn't reject for a failed
 * download.
 */
import { assets } from '#engine/assets/AssetManager';
import type { JsonAsset } from '#engine/assets/JsonAsset';
import { joinPath } from '#engine/assets/paths';
import type { NodeRecord } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { SkillBTDataLoader, SkillBTDataLoaderEvent } from '#framework/battle/tree/SkillBTDataLoader';

type Files = Readonly<Record<string, Readonly<Record<string, string>> | undefined>>;

/** Loads the present trees of all skills. Looks up their file name, which changes with the contents. */
export async function loadSkillsAnew(path: string): Promise<void> {
  const loader = SkillBTDataLoader.Ins;
  loader.clear();
  try {
    const [bundle, ...rest] = path.split('/');
    const files = (await assets.downloader.loadList(joinPath(assets.remoteRoot, 'files.json'))) as Files;
    // For the path "a/b/c" the bundle is "a" and the key in its list is "b/c.json".
    const file = files[bundle]?.[`${rest.join('/')}.json`];
    if (!file) throw new Error(`files.json has no entry for ${path}`);
    const asset = await assets.loadRemote(joinPath(assets.remoteRoot, bundle, file), { ext: '.json' });
    loader.fill((asset as JsonAsset).json as Record<string, NodeRecord>);
    loader.dispatchEvent(SkillBTDataLoaderEvent.Loaded, undefined);
  } catch (error) {
    loader.dispatchEvent(SkillBTDataLoaderEvent.Loaded, error);
  }
}
