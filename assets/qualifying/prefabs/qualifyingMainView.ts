import type { NodeSpec } from '#engine/prefab/build';
import {
  button,
  clockPill,
  entrance,
  fill,
  group,
  iconButton,
  leagueBadge,
  look,
  type Place,
  picture,
  pressable,
  progressBar,
  sceneScreen,
  skin,
  text,
} from '../../component';

/** The progress to the next league. */
const way = skin('way', 'card_light', {
  y: -92,
  size: [640, 108],
  children: [
    leagueBadge('thisLeague', { x: -260, size: [76, 76], plain: true }),
    text('wayWords', '', { y: 24, size: [400, 38], fontSize: 26 }),
    progressBar('wayBar', { y: -22, size: [360, 28], kind: 'gold' }),
    leagueBadge('nextLeague', { x: 256, size: [90, 90], plain: true }),
  ],
});

const trial = (i: number): NodeSpec =>
  skin(`trial${i}`, 'round', {
    x: 68 + i * 90,
    size: [80, 84],
    children: [picture('trialMark', '', { size: [50, 50], y: 2 })],
  });

/** Replaces the progress while two matches decide whether the player rises to the next league. */
const trials = skin('trials', 'card_gold', {
  y: -92,
  size: [640, 108],
  active: false,
  children: [
    text('trialWords', '2局1胜可晋级', { x: -150, y: 16, size: [300, 44], fontSize: 30 }),
    text('trialCaption', '晋级赛', { x: -150, y: -24, size: [300, 34], fontSize: 22, color: look.quiet }),
    trial(0),
    trial(1),
    leagueBadge('trialLeague', { x: 256, size: [90, 90], plain: true }),
  ],
});

/** The league's earnings. A tap beside the button opens their details. */
const earnings = skin('earnings', 'card_light', {
  x: -163,
  y: -228,
  size: [314, 132],
  parts: pressable(),
  children: [
    picture('earningsIcon', '', { x: -106, size: [76, 76] }),
    text('earningsWords', '段位收益', { x: 46, y: 44, size: [200, 34], fontSize: 22 }),
    text('earningsRate', '', { x: 46, y: 15, size: [200, 30], fontSize: 20, color: look.quiet }),
    button('btn_earnings', '领 取', { x: 46, y: -30, kind: 'green', small: true, size: [150, 56] }),
  ],
});

const chest = (i: number): NodeSpec =>
  iconButton(`chest${i}`, '', {
    x: (i - 1) * 96,
    y: -14,
    size: [90, 100],
    children: [
      picture('glow', 'kit/glow_gold', { size: [120, 120], y: 10, active: false }),
      picture('chestPicture', 'thing/chest', { size: [56, 56], y: 12 }),
      picture('tick', 'kit/tick', { size: [32, 32], x: 20, y: -4, active: false }),
      text('times', '', { y: -32, size: [88, 28], fontSize: 20 }),
    ],
  });

/** The number of the day's battles, and the chests for them. */
const today = skin('today', 'card_light', {
  x: 163,
  y: -228,
  size: [314, 132],
  children: [text('todayWords', '', { y: 46, size: [290, 32], fontSize: 22 }), chest(0), chest(1), chest(2)],
});

const tag = (name: string, piece: 'tag_2' | 'tag_6', place: Place) => skin(name, piece, place);

const start = button('btn_start', '开始匹配', {
  y: -394,
  kind: 'gold',
  size: [400, 108],
  fontSize: 40,
  children: [
    group('battlesLeft', { x: 150, y: 54, size: [104, 36] }, [
      tag('hasBattles', 'tag_2', fill()),
      tag('noBattles', 'tag_6', { ...fill(), active: false }),
      text('battlesWords', '', { size: [96, 32], fontSize: 22, color: look.paper, shadow: true }),
    ]),
  ],
});

export default sceneScreen(
  'qualifyingMainView',
  '排位赛',
  'ring',
  [],
  [
    picture('light', 'kit/glow', { y: 226, size: [620, 620], opacity: 150 }),
    leagueBadge('stage', { y: 226, size: [300, 300] }),
    way,
    trials,
    earnings,
    today,
    start,
    entrance('btn_rank', '排行', 'icon/bar-chart', { center: [-300, 396] }),
    entrance('btn_record', '记录', 'icon/scroll', { center: [-300, 280] }),
    entrance('btn_honour', '荣耀殿堂', 'icon/classical-building', { center: [300, 396] }),
    entrance('btn_prize', '段位奖励', 'icon/wrapped-gift', { center: [300, 280] }),
    clockPill('seasonTime', '赛季结束：', { top: 32, center: [0, undefined] }),
  ],
);
