import { type NodeSpec, use } from '#engine/prefab/build';
import { ActView249StandardComp } from '#module/snow/items/ActView249StandardComp';
import { activityRow, fullPanel, picture, text, wideList } from '../../../../component';

const row = activityRow('snowTarget');

/** New places of the row's parts: to the right of the snowman, at half the row's height. */
const moved: Readonly<Record<string, NodeSpec>> = {
  rewardsLit: { x: 46, y: 0 },
  btn_operate: { y: 0 },
};

/** The snowman stands where other rows have words and one reward more. */
const target = {
  ...row,
  parts: [use(ActView249StandardComp)],
  children: [
    ...(row.children ?? []).map((part) => part && { ...part, ...moved[part.name ?? ''] }),
    picture('img_snowMan', '', { size: [112, 112], x: -226, y: 10 }),
    text('lb_level', '', { size: [110, 30], x: -226, y: -60, fontSize: 22 }),
  ],
};

export default fullPanel('ActView249Standard', '达 标', [
  wideList('list', { cell: target, top: 76, bottom: 32 }),
]);
