import { BlockInputEvents } from '#engine/input/BlockInputEvents';
import { type NodeSpec, use } from '#engine/prefab/build';
import { PLACE_HEIGHT, PLACE_WIDTH } from '#module/snow/fieldPlaces';
import { SnowManComp } from '#module/snow/items/SnowManComp';
import { SnowManPileComp } from '#module/snow/items/SnowManPileComp';
import {
  BOARD_FOOT,
  BOARD_HEAD,
  boardPage,
  button,
  caption,
  card,
  group,
  itemCell,
  layer,
  look,
  picture,
  pressable,
  sideWays,
  skin,
  text,
} from '../../../../component';

const [WIDTH, HEAD_HEIGHT] = [688, 116];

const head = card('snowHead', { size: [WIDTH, HEAD_HEIGHT], top: BOARD_HEAD, center: [0, undefined] }, [
  text('lb_snowback_class', '', { align: 'left', size: [220, 40], x: 18 - WIDTH / 2, y: 20, fontSize: 32 }),
  text('lb_snowback_target', '', {
    align: 'left',
    size: [230, 32],
    x: 18 - WIDTH / 2,
    y: -22,
    fontSize: 22,
    color: look.quiet,
  }),
  picture('snowMan_model', '', { size: [108, 108], x: -36, y: 8 }),
  picture('center_spine', 'kit/glow_gold', { size: [240, 240], x: -36, active: false }),
  group('previewBtn', { size: [120, 112], x: -28, parts: pressable() }, [
    picture('previewPlate', 'kit/round', { size: [44, 46], x: 42, y: -30 }),
    picture('previewIcon', 'icon/magnifying-glass-tilted-left', { size: [26, 26], x: 42, y: -29 }),
  ]),
  group('gp_reward', { size: [210, HEAD_HEIGHT], x: 214 }),
  group('gp_promise', {}, [
    picture('headArrow', 'kit/arrow_next', { size: [36, 30], x: 80 }),
    text('rewardWords', '目标奖励', { size: [110, 34], x: 164, color: look.quiet }),
    itemCell('base_item', { side: 92, x: 280 }),
  ]),
]);

const corner = { size: [PLACE_WIDTH, PLACE_HEIGHT], anchor: [0, 1] } as const;
const middle = { x: PLACE_WIDTH / 2, y: -PLACE_HEIGHT / 2 };

const pile: NodeSpec = {
  ...corner,
  name: 'snowPile',
  parts: [use(SnowManPileComp)],
  children: [
    skin('pile', 'tile_snow', { size: [132, 102], ...middle }),
    text('pilePlus', '+', { size: [50, 50], ...middle, fontSize: 36, color: '#7ba6c9' }),
    picture('pile_spine', 'kit/glow', { size: [200, 200], ...middle, active: false }),
  ],
};

const man: NodeSpec = {
  ...corner,
  name: 'snowMan',
  parts: [use(SnowManComp)],
  children: [
    group('man', middle, [
      picture('manPicture', '', { size: [112, 112], y: 10 }),
      skin('levelPill', 'pill', {
        size: [40, 30],
        x: 44,
        y: -32,
        children: [text('manLevel', '', { size: [36, 28], fontSize: 22, color: look.paper })],
      }),
    ]),
    group('floatPlace', { x: middle.x, y: middle.y + 30 }, [
      caption('lb_float', '', { fontSize: 32, outline: 4, color: look.gold, active: false }),
    ]),
  ],
};

const newField = group('gp_reward_show', { size: [720, 500], y: -40, active: false }, [
  picture('newFieldVeil', 'kit/veil', { size: [4000, 4000], color: '#0e1422', opacity: 150 }),
  picture('newFieldRays', 'kit/rays', { size: [1100, 1100], opacity: 150 }),
  picture('newFieldGlow', 'kit/glow_gold', { size: [520, 520] }),
  caption('newFieldName', '', { size: [600, 80], y: 190, fontSize: 60, outline: 5, color: look.gold }),
  caption('newFieldWords', '目标奖励', { size: [300, 44], y: 116, fontSize: 30, outline: 3 }),
  itemCell('reward_show', { side: 140, y: 10, named: 'light' }),
]);

export default boardPage('ActView249', 'snow', [
  head,
  caption('snowHint', '活动期间挂机概率掉落雪花', {
    size: [680, 32],
    top: BOARD_HEAD + HEAD_HEIGHT + 6,
    center: [0, undefined],
    fontSize: 22,
  }),
  group('field', {}, [
    layer('gp_snowMan_pile', pile, { anchor: [0, 1] }),
    layer('gp_snowMan', man, { anchor: [0, 1] }),
    picture('flake', 'icon/snowflake', { size: [72, 72], active: false }),
  ]),
  // Blocks touches while the game plays by itself.
  group('gp_touch', { size: [720, 680], y: -76, active: false, parts: [use(BlockInputEvents)] }),
  skin('scorePill', 'pill', {
    size: [280, 44],
    left: 24,
    bottom: BOARD_FOOT + 118,
    children: [text('score_lb', '', { size: [260, 34], color: '#ffe9a8' })],
  }),
  sideWays(
    [
      ['helpBtn', '说明', 'icon/open-book'],
      ['rankBtn', '排行', 'icon/trophy'],
      ['standardBtn', '达标', 'icon/bullseye'],
      ['conver_btn', '集市', 'icon/shopping-cart'],
    ],
    { left: 8, bottom: BOARD_FOOT },
  ),
  button('autoBtn', '自动融合', {
    kind: 'gold',
    size: [268, 104],
    right: 12,
    bottom: BOARD_FOOT,
  }),
  newField,
]);
