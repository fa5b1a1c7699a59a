import { TabBarItemComponent } from '#component/ui/tabbar/TabBarItemComponent';
import { type NodeSpec, use } from '#engine/prefab/build';
import { group, look, picture, skin, text } from '../kit';

/** An activity in the strip of activities, gold while it is chosen. Its `TabBarItemComponent` takes a `TabItemData`. */
export const entranceTab = (): NodeSpec => ({
  name: 'entranceTab',
  size: [110, 120],
  parts: [use(TabBarItemComponent, { textColorSelected: '0x6b3a10', textColorNormal: '0x5a3b23' })],
  children: [
    skin('background', 'entry', { size: [78, 80], y: 14 }),
    skin('foreground', 'btn_gold', {
      size: [90, 92],
      y: 14,
      active: false,
      // Gold icons would be lost on the gold ground.
      children: [picture('iconGround', 'kit/round', { size: [74, 74], y: 4, opacity: 200 })],
    }),
    picture('icon', '', { size: [50, 50], y: 14 }),
    text('text', '', { size: [100, 28], y: -44, fontSize: 21 }),
    group('noticeNode', { size: [78, 80], y: 14 }),
  ],
});

/** A tab for one of the activities that share an icon in the strip. */
export const siblingTab = (): NodeSpec => ({
  name: 'siblingTab',
  size: [136, 80],
  parts: [use(TabBarItemComponent, { textColorSelected: '0x6b3a10', textColorNormal: '0xa0703c' })],
  children: [
    skin('background', 'tab_off', { size: [130, 52] }),
    skin('foreground', 'tab_on', { size: [130, 52], active: false }),
    text('text', '', { size: [116, 36], y: 2, fontSize: 22, color: look.ink }),
    group('noticeNode', { size: [130, 52] }),
  ],
});
