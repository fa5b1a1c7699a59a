import type { NodeSpec } from '#engine/prefab/build';
import { type Place, tabBar } from '../component';

/** All runes, or those of one colour. */
export const colorTabs = (place: Place): NodeSpec => tabBar('colorTabs', 4, { icon: true, ...place });
