import { TreatItem } from '#module/friend/items/TreatItem';
import {
  button,
  costButton,
  group,
  heroLine,
  itemCell,
  look,
  panel,
  picture,
  playerHead,
  row,
  rows,
  skin,
  text,
} from '../../component';

const [WIDTH, HEIGHT] = [640, 916];
const INNER = 576;

export default panel('friendCanInfoPanel', { title: '', size: [WIDTH, HEIGHT] }, [
  skin('canStage', 'stage', {
    top: 70,
    center: [0, undefined],
    size: [INNER, 270],
    children: [
      picture('canLight', 'kit/glow', { size: [320, 320], x: -160, opacity: 170 }),
      picture('canGround', 'kit/platform', { size: [220, 55], x: -160, y: -96 }),
      picture('can_icon', '', { size: [184, 215], x: -160, y: 6 }),
      text('timeWords', '收获奖励剩余时间:', { size: [310, 34], x: 118, y: 88, fontSize: 22 }),
      text('lb_time', '', { size: [310, 62], x: 118, y: 40, fontSize: 54 }),
      skin('adviceBg', 'card_light', {
        size: [306, 88],
        x: 118,
        y: -56,
        children: [
          text('advice', '占领罐头至倒计时结束，可获得丰厚奖励！', { size: [280, 72], fontSize: 20 }),
        ],
      }),
    ],
  }),
  text('rewardWords', '概率获得以下奖励', {
    top: 350,
    center: [0, undefined],
    size: [INNER, 34],
    fontSize: 22,
  }),
  rows('list_reward', {
    cell: itemCell('reward', { side: 96, tappable: true, component: TreatItem }),
    horizontal: true,
    gap: 14,
    justify: 'center',
    top: 390,
    center: [0, undefined],
    size: [INNER, 96],
  }),
  skin('keeper', 'card', {
    top: 506,
    center: [0, undefined],
    size: [INNER, 228],
    children: [
      group('gp_occupant', { size: [INNER, 228] }, [
        playerHead('playerHead', { size: [84, 84], x: 62 - INNER / 2, y: 60 }),
        row(
          'nameRow',
          { x: 116 - INNER / 2, y: 82, anchor: [0, 0.5], size: [340, 40], gap: 10, justify: 'start' },
          [
            skin('occupantTag', 'tag_5', {
              size: [84, 32],
              children: [text('occupantWords', '占领者', { size: [76, 28], fontSize: 18, outline: true })],
            }),
            text('lb_name', '', { fontSize: 24 }),
          ],
        ),
        text('lb_level', '', {
          align: 'right',
          x: INNER / 2 - 16,
          y: 82,
          size: [100, 30],
          fontSize: 20,
          color: look.quiet,
        }),
        text('lb_fightCap', '', {
          align: 'left',
          x: 116 - INNER / 2,
          y: 42,
          size: [300, 32],
          fontSize: 22,
        }),
        heroLine('team', { side: 96, y: -54 }),
      ]),
      group('gp_nobody', { size: [INNER, 228] }, [picture('bed', 'thing/can_bed', { size: [260, 120] })]),
    ],
  }),
  costButton('btn_capture', '立即占领', {
    bottom: 40,
    center: [0, undefined],
    size: [340, 96],
    kind: 'gold',
  }),
  row('mine', { bottom: 40, center: [0, undefined], size: [INNER, 96], gap: 12 }, [
    button('btn_giveup', '不要它了', { size: [210, 92], kind: 'coral', fontSize: 26 }),
    costButton('btn_speedUp', '立即领取', { size: [354, 96], kind: 'gold' }),
  ]),
]);
