import type { NodeSpec } from '#engine/prefab/build';
import {
  type ButtonKind,
  button,
  caption,
  checkBox,
  fill,
  group,
  iconNum,
  look,
  model,
  picture,
  rays,
  row,
  sceneScreen,
  skin,
  text,
  timer,
} from '../../component';

const BUTTON_SIZE = [304, 104] as const;
/** Distance from the screen's centre to each of the two buttons. */
const BUTTON_X = 168;

/** A button that draws, with its price or the word "free" above its label. */
function drawButton(name: string, words: string, kind: ButtonKind, x: number, cost: string): NodeSpec {
  const plate = skin('plate', 'price', { size: [138, 34], y: 29 });
  const price = iconNum(cost, { size: [92, 34], y: 29 });
  const made = button(name, words, {
    kind,
    size: BUTTON_SIZE,
    bottom: 130,
    center: [x, undefined],
    fontSize: 30,
    children: [plate, price],
  });
  const label = made.children?.find((part) => part && part.name === 'label');
  if (label) Object.assign(label, { y: -14, size: [BUTTON_SIZE[0] - 40, 44] });
  return made;
}

const once = drawButton('btn_1', '招募1次', 'gold', -BUTTON_X, 'ciw_cost_1');
/** Show in place of the price when a draw is free. */
const freeMarks = [
  picture('gp_height_free_label', 'icon/wrapped-gift', { size: [30, 30], x: -34, y: 29, active: false }),
  text('free_label', '免费', { size: [66, 32], x: 20, y: 29, fontSize: 22, active: false }),
];
const above = (x: number) => ({ center: [x, undefined], bottom: 246, size: [320, 36], gap: 8 }) as const;
const words = { fontSize: 24, outline: 3 } as const;

/** A check box and its label, centred together in any language. */
const skip = checkBox('toggle_skip', '', { bottom: 18, center: [0, undefined], size: [320, 80] });
skip.children = [
  row('skipLine', { size: [320, 80] }, [
    group('skipBox', { size: [48, 48] }, skip.children),
    text('skipWords', '跳过动画', { color: look.paper }),
  ]),
];

const controls = group('controls', fill(), [
  row('whenFree', above(-BUTTON_X), [
    timer('gp_height_free', { ...words, size: [120, 36], color: look.gold, align: 'right' }),
    caption('lb_after', '后免费', { ...words, size: [100, 36], align: 'left' }),
  ]),
  row('promise', above(BUTTON_X), [
    caption('promiseWords', '招募10次必得', { ...words, size: [170, 36], align: 'right' }),
    caption('promiseHero', '红将', {
      ...words,
      size: [100, 36],
      fontSize: 28,
      color: '#ffb3ad',
      align: 'left',
    }),
  ]),
  { ...once, children: [...(once.children ?? []), ...freeMarks] },
  drawButton('btn_10', '招募10次', 'gold', BUTTON_X, 'ciw_cost_10'),
  caption('lb_limit', '', { bottom: 98, center: [0, undefined], size: [600, 30], fontSize: 20 }),
  skip,
]);

const spine = (name: string) => `gacha/spine/${name}/${name}`;
const figure = (name: string, skeleton: string, x: number, y: number, scale: number) =>
  model(name, spine(skeleton), { x, y, scale });
const spark = (place: readonly [number, number], scale: number) =>
  picture('spark', 'icon/sparkles', { x: place[0], y: place[1], size: [64 * scale, 64 * scale] });

/** The dark ground and the lights behind the box while a draw is played. */
const moment = group('moment', { ...fill(), active: false }, [
  picture('dark', 'kit/veil', { size: [4000, 4000], color: '#0e1422', opacity: 217 }),
  rays('momentRays', { center: [0, -36], size: [1900, 1900], color: '#ffe9a8', opacity: 115 }, -9),
  picture('momentGlow', 'kit/glow_gold', { center: [0, -36], size: [760, 760] }),
  group('sparks', { center: [0, -36], size: [10, 10] }, [
    spark([-170, 285], 0.5),
    spark([97, 325], 0.62),
    spark([211, 225], 0.9),
    spark([-237, 185], 0.82),
    spark([272, 95], 0.55),
    spark([-290, 35], 0.6),
  ]),
]);

/** The light of the box, on the floor and in front of the figures behind the box. */
const light = group('light', { y: -160 }, [
  picture('glow', 'kit/glow_gold', { y: 40, size: [640, 600], opacity: 191 }),
  spark([-192, 26], 0.62),
  spark([188, 69], 0.53),
  spark([204, -105], 0.72),
  spark([-164, -127], 0.44),
]);

const scene = sceneScreen('gashaponMainView', '招 募', 'hall', [
  model('sp1', spine('zhaomu_beijing_01'), { center: [0, 0], active: false }),
  picture('floorRays', 'kit/rays', { y: -290, size: [1300, 560], color: '#ffe9a8', opacity: 69 }),
  group('counter', { y: -36, scale: 0.78 }, [figure('sp4', 'zhaomu_laoban_01', 0, 0, 0.8)]),
  figure('sp2', 'zhaomu_juese_01', -226, -60, 0.46),
  figure('sp3', 'zhaomu_juese_02', 226, -60, 0.46),
  light,
  moment,
  figure('sp5', 'zhaomu_zhuozi_01', 0, -290, 1),
  controls,
]);
const [back, ...others] = scene.children ?? [];

export default { ...scene, children: [back && { ...back, name: 'img_bg' }, ...others] } satisfies NodeSpec;
