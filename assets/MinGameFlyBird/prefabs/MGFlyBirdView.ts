import { birdField } from '../../activity/birdField';
import { button, caption, fill, group, input, screen, share, skin, text } from '../../component';

const TOP_MARGIN = 20;
const [ROW_HEIGHT, COLUMN_WIDTH] = [62, share(2)];

const settings = [
  ['et_speed', '横向飞行速度：像素/每帧'],
  ['et_gravity', '重力加速度：像素/每帧^2'],
  ['et_power', '点击向上速度：像素/每帧'],
  ['et_life', '生命值，单位：点'],
  ['et_obstacleSpacingX', '左右2个障碍间距：像素'],
  ['et_obstacleSpacingY', '上下2个障碍间距：像素'],
  ['et_obstacleCount', '障碍数量，单位：组'],
] as const;

const buttons = [
  ['btn_begin', '开始', 'gold'],
  ['btn_reset', '重开', 'blue'],
  ['btn_close', '关闭', 'blue'],
] as const;

export default screen('MGFlyBirdView', [
  birdField('stage', fill(), {}, TOP_MARGIN),
  caption('lb_life', '', { top: TOP_MARGIN + 10, left: 24, size: [300, 48], align: 'left', fontSize: 32 }),
  caption('lb_result', '', { top: TOP_MARGIN + 300, center: [0, undefined], size: [640, 90], fontSize: 64 }),
  skin('settingsGround', 'panel', {
    size: [700, 400],
    bottom: 8,
    center: [0, undefined],
    children: [
      ...settings.map(([name, words], i) =>
        group(
          `${name}Row`,
          {
            size: [COLUMN_WIDTH, ROW_HEIGHT],
            x: (i % 2 ? 1 : -1) * 158,
            y: 158 - Math.floor(i / 2) * (ROW_HEIGHT + 6),
          },
          [
            text(`${name}Words`, words, { size: [186, 52], x: -147, fontSize: 20, align: 'left' }),
            input(name, '', { size: [112, 56], x: 96, isNumber: true }),
          ],
        ),
      ),
      ...buttons.map(([name, words, kind], i) =>
        button(name, words, { size: [200, 72], x: (i - 1) * 214, y: -146, kind, fontSize: 28 }),
      ),
    ],
  }),
]);
