import type { Node } from '#engine/scene/Node';
import { GameSprite, loadPictureAhead } from '#extension/game/GameSprite';
import { waitAtMost } from './waitAtMost';

/** Minimum width of a picture that counts as a background, in design units. */
const BACKGROUND_WIDTH = 500;
/** Maximum seconds for which a screen waits for its background: enough for some small files on a slow line. */
const BACKGROUND_WAIT = 0.7;
/** Maximum seconds for which it waits for all other pictures: on a slow line, it opens without them. */
const ICON_WAIT = 0.2;

/**
 * Loads the pictures of a screen that hasn't been shown yet, and the scene that its hooks will set. Otherwise, its texts
 * would stand on an empty background for a moment.
 */
export async function loadPictures(root: Node, scene = ''): Promise<void> {
  const sprites = visibleSprites(root);
  const isBackground = ({ node }: GameSprite) => node.width >= BACKGROUND_WIDTH;
  const background = sprites.filter(isBackground);
  const icons = sprites.filter((sprite) => !isBackground(sprite));
  // The background goes first, as browsers load only a few files of a site at a time.
  await Promise.all([
    waitAtMost(BACKGROUND_WAIT, load([scene, ...background.map(({ source }) => source)])),
    waitAtMost(ICON_WAIT, load(icons.map(({ source }) => source))),
  ]);
}

const load = (paths: readonly string[]): Promise<unknown> =>
  Promise.all(paths.flatMap((path) => loadPictureAhead(path) ?? []));

function visibleSprites(node: Node): GameSprite[] {
  if (!node.active || node.opacity === 0) return [];
  const own = node.components.filter((component) => component instanceof GameSprite);
  return [...own, ...node.children.flatMap(visibleSprites)];
}
