import type { NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { basics } from './pages/basics';
import { battlePages } from './pages/battle';
import { boards, liveBoards } from './pages/boards';
import { duels, liveDuels } from './pages/duels';
import { frames, liveFrames } from './pages/frames';
import { lists, liveLists } from './pages/lists';
import { liveWidgets, widgets } from './pages/widgets';

type Pages = Record<string, () => NodeSpec['children']>;

/** Pages with all parts that screens are built of. */
export const kitPages: Pages = { ...basics, ...boards, ...duels, ...frames, ...lists, ...widgets };

/** `gallery.html#name` shows a page, `?lang=en` in English. */
export const pages: Pages = { ...kitPages, ...battlePages };

/** Functions that fill pages with data, by the names of the pages. */
export const live: Record<string, (page: Node) => void> = {
  ...liveBoards,
  ...liveDuels,
  ...liveFrames,
  ...liveLists,
  ...liveWidgets,
};
