import { type NodeSpec, use } from '#engine/prefab/build';
import { CanyonRankItem } from '#module/canyon/items/CanyonRankItem';
import { CanyonStepItem } from '#module/canyon/items/CanyonStepItem';
import {
  backdrop,
  button,
  caption,
  clockPill,
  closeButton,
  emptyView,
  group,
  helpButton,
  iconButton,
  look,
  picture,
  playerHead,
  pressable,
  ribbon,
  rows,
  screen,
  skin,
  text,
} from '../../component';
import { guards } from '../guards';
import { nextBoss } from '../nextBoss';
import { talentCell } from '../talent';

const WIDTH = 640;

const step: NodeSpec = {
  name: 'waveStep',
  size: [52, 56],
  parts: [use(CanyonStepItem)],
  children: [
    picture('step', 'kit/round', { size: [52, 54] }),
    text('stepNumber', '', { y: 2, size: [40, 34], fontSize: 23 }),
    picture('stepDone', 'kit/tick', { y: 2, size: [34, 34] }),
  ],
};

/** The path with the waves until the next boss, who stands at its end. */
const way = skin('way', 'card_light', {
  center: [0, 388],
  size: [WIDTH, 150],
  children: [
    skin('road', 'veil', { x: -130, y: 18, size: [300, 10], color: '#8a5a3a' }),
    rows('steps', {
      cell: step,
      horizontal: true,
      gap: 16,
      justify: 'center',
      x: -162,
      y: 18,
      size: [290, 56],
    }),
    text('wayWords', '', { x: -162, y: -44, size: [290, 32], fontSize: 21, color: look.quiet }),
    nextBoss('nextBoss', { x: 150 }),
  ],
});

const head = playerHead('playerHead', { x: -206, size: [58, 58] });

const rank: NodeSpec = {
  name: 'canyonRank',
  size: [WIDTH, 72],
  parts: [use(CanyonRankItem)],
  children: [
    skin('rankBack', 'card_light', { size: [WIDTH, 72] }),
    text('rankPlace', '', { x: -276, size: [70, 40], fontSize: 28 }),
    head,
    text('rankName', '', { x: -160, size: [290, 36], align: 'left', fontSize: 24 }),
    text('rankWaves', '', { x: 300, size: [150, 36], align: 'right', fontSize: 26 }),
  ],
};

export default screen(
  'canyonMainView',
  [backdrop('canyon')],
  [
    way,
    rows('talents', {
      cell: talentCell('talent', 68),
      horizontal: true,
      gap: 13,
      justify: 'center',
      center: [0, 265],
      size: [WIDTH, 68],
    }),
    guards('team', { center: [0, 87], size: [WIDTH, 246], isFixed: true }),
    group('btn_team', { center: [0, 87], size: [WIDTH, 246], parts: pressable() }),
    rows('ranks', {
      cell: rank,
      gap: 8,
      center: [0, -166],
      size: [WIDTH, 232],
      empty: emptyView('本轮还没有人上榜', { icon: 'icon/trophy', height: 232 }),
    }),
    group('btn_rank', { center: [60, -166], size: [520, 232], parts: pressable() }),
    button('btn_claim', '领 奖', { kind: 'green', center: [-220, -394], size: [200, 100], fontSize: 34 }),
    picture('chestDot', 'kit/dot', { center: [-128, -350] }),
    button('btn_sweep', '扫 荡', { center: [-220, -394], size: [200, 100], fontSize: 34 }),
    button('btn_guard', '守 卫', { kind: 'gold', center: [110, -392], size: [420, 108], fontSize: 40 }),
    skin('triesTag', 'tag_3', {
      center: [254, -338],
      size: [130, 42],
      children: [caption('triesWords', '', { size: [118, 34], fontSize: 24 })],
    }),
    iconButton('btn_add', 'kit/plus', { center: [324, -338] }),
    ribbon('峡谷守卫战', { top: 92 }),
    clockPill('lb_time', '本轮还有', { top: 32, center: [0, undefined], size: [320, 44] }),
    helpButton('btn_help', { top: 18, left: 20 }),
    closeButton('btn_close', { top: 16, right: 16 }),
  ],
);
