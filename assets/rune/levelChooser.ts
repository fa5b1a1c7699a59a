import { type NodeSpec, use } from '#engine/prefab/build';
import { RuneLevelChooser } from '#module/rune/items/RuneLevelChooser';
import { button, group, skin, tabItem, tabs, text } from '../component';

/** A button that opens a row of levels over what stands below it, and the level that is chosen. */
export function levelChooser(name: string, top: number): NodeSpec {
  return group(
    name,
    { top, center: [0, undefined], size: [608, 80], parts: [use(RuneLevelChooser)], zIndex: 1 },
    [
      button('btn_filter', '筛选', {
        size: [150, 72],
        left: 0,
        fontSize: 26,
        icon: 'icon/magnifying-glass-tilted-left',
      }),
      skin('levelArea', 'card', {
        ...{ size: [96, 72], left: 162 },
        children: [text('levelLabel', '', { size: [84, 50], fontSize: 26 })],
      }),
      skin('levelBg', 'card_light', {
        ...{ size: [580, 96], left: 0, top: 84, active: false },
        children: [tabs('levelTabs', { size: [560, 80], gap: 0 }, tabItem({ size: [80, 80] }))],
      }),
    ],
  );
}
