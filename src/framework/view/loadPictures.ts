import type { Node } from '#engine/scene/Node';
import { GameSprite, loadPictureAhead } from '#extension/game/GameSprite';
import { waitAtMost } from './waitAtMost';

/** Maximum seconds for which a screen waits for its pictures: enough for some small files on a slow line. */
const MAX_WAIT = 0.7;

/**
 * Loads the pictures of a screen that hasn't been shown yet, and the scene that its hooks will set. Otherwise, its texts
 * would stand on an empty background for a moment.
 */
export async function loadPictures(root: Node, scene = ''): Promise<void> {
  // The scene goes first, as browsers load only a few files of a site at a time.
  const paths = [scene, ...visibleSprites(root).map(({ source }) => source)];
  const loads = paths.flatMap((path) => loadPictureAhead(path) ?? []);
  if (loads.length) await waitAtMost(MAX_WAIT, Promise.all(loads));
}

function visibleSprites(node: Node): GameSprite[] {
  if (!node.active || node.opacity === 0) return [];
  const own = node.components.filter((component) => component instanceof GameSprite);
  return [...own, ...node.children.flatMap(visibleSprites)];
}
