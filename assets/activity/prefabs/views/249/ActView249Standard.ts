import { use } from '#engine/prefab/build';
import { ActView249StandardComp } from '#module/snow/items/ActView249StandardComp';
import { activityRow, fullPanel, picture, text, wideList } from '../../../../component';

const row = activityRow('snowTarget');

/** The snowman stands where other rows have words and one reward more. */
const target = {
  ...row,
  parts: [use(ActView249StandardComp)],
  children: [
    ...(row.children ?? []),
    picture('img_snowMan', '', { size: [112, 112], x: -236, y: 8 }),
    text('lb_level', '', { size: [110, 30], x: -236, y: -60, fontSize: 22 }),
  ],
};

export default fullPanel('ActView249Standard', '达 标', [
  wideList('list', { cell: target, top: 76, bottom: 32 }),
]);
