import { type NodeSpec, use } from '#engine/prefab/build';
import { RuneLevelChooser } from '#module/rune/items/RuneLevelChooser';
import { button, group, skin, tabItem, tabs, text } from '../component';

/** A button, and beside it the chosen level. The button replaces that by a row of all levels. */
export function levelChooser(name: string, top: number): NodeSpec {
  return group(name, { top, center: [0, undefined], size: [608, 80], parts: [use(RuneLevelChooser)] }, [
    button('btn_filter', '筛选', { size: [150, 72], left: 0, fontSize: 26 }),
    skin('levelArea', 'card', {
      size: [96, 72],
      left: 162,
      children: [text('levelLabel', '', { size: [84, 50], fontSize: 26 })],
    }),
    skin('levelBg', 'card_light', {
      size: [440, 84],
      left: 162,
      active: false,
      children: [tabs('levelTabs', { size: [440, 72], gap: 4 }, tabItem({ size: [66, 72] }))],
    }),
  ]);
}
