import { type NodeSpec, use } from '#engine/prefab/build';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActView351Comp } from '#module/boards/items/ActView351Comp';
import { boardPage, button, INNER, look, picture, podium, skin, text, wideList } from '../../../../component';

/** Extra height of the podium's steps, for the words and the button on them. */
const EXTRA_STEP_HEIGHT = 42;
const STEPS_Y = 764;

const step = (name: string, kind: 'gold' | 'green'): NodeSpec => ({
  name,
  parts: [use(ActView351Comp)],
  children: [
    picture('stepShadow', 'kit/shadow', { size: [150, 40], y: 2 }),
    { name: 'roleSpine', y: 4, scale: 0.42, parts: [use(HeroDynamicModel)] },
    text('nameLb', '', { size: [180, 34], y: -32, fontSize: 26 }),
    text('num_lb', '', { size: [180, 30], y: -64, fontSize: 22, color: look.quiet }),
    button('flowerButton', '赠 送', { size: [168, 80], y: -130, kind, fontSize: 28 }),
  ],
});

const ROW_HEIGHT = 100;
const row = skin('flowerRow', 'card', {
  size: [INNER, ROW_HEIGHT],
  parts: [use(ActView351Comp)],
  children: [
    text('rank', '', { size: [60, 44], x: 40 - INNER / 2, fontSize: 34 }),
    skin('iconFrame', 'cell_5', { size: [80, 80], x: 118 - INNER / 2 }),
    picture('icon', '', { size: [60, 60], x: 118 - INNER / 2 }),
    text('nameLb', '', { align: 'left', size: [220, 34], x: 176 - INNER / 2, y: 18 }),
    picture('rose', 'icon/rose', { size: [32, 32], x: 192 - INNER / 2, y: -20 }),
    text('num_lb', '', { align: 'left', size: [180, 32], x: 214 - INNER / 2, y: -20, color: look.quiet }),
    button('flowerButton', '赠 送', { size: [160, 80], x: INNER / 2 - 92, kind: 'green', fontSize: 28 }),
  ],
});

export default boardPage('ActView351View', 'garden', [
  podium(
    [step('first', 'gold'), step('second', 'green'), step('third', 'green')],
    { top: STEPS_Y },
    EXTRA_STEP_HEIGHT,
  ),
  skin('rankPanel', 'panel', {
    size: [688, 440],
    top: STEPS_Y + 20,
    bottom: 24,
    center: [0, undefined],
    children: [wideList('rankList', { cell: row, top: 28, bottom: 28 })],
  }),
]);
