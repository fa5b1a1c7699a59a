import { use, withParts } from '#engine/prefab/build';
import { SnowLevelComp } from '#module/snow/items/SnowLevelComp';
import { card, hugPanel, look, picture, rows, text } from '../../../../component';

const [SIDE, HEIGHT] = [176, 200];
const cell = {
  ...card('snowLevel', { size: [SIDE, HEIGHT] }, [
    picture('levelMan', '', { size: [120, 120], y: 26 }),
    text('levelName', '', { size: [150, 32], y: -50 }),
    text('levelPoints', '', { size: [150, 28], y: -78, fontSize: 20, color: look.quiet }),
  ]),
};

export default hugPanel('ActView249Level', { width: 620, title: '雪 人' }, [
  rows('levels', {
    size: [3 * SIDE + 24, 3 * HEIGHT + 24],
    grid: true,
    gap: 12,
    cell: withParts(cell, use(SnowLevelComp)),
  }),
]);
