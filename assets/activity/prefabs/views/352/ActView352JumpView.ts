import {
  button,
  caption,
  eventClock,
  group,
  hugPanel,
  INNER,
  itemCell,
  look,
  model,
  row,
  rows,
  skin,
  text,
} from '../../../../component';

const words = { fontSize: 26, outline: 3 } as const;

export default hugPanel('ActView352JumpView', { width: 672, title: '赏金宝藏', gap: 18 }, [
  skin('jumpStage', 'stage', {
    size: [INNER, 260],
    children: [
      model('spine1', 'activity/ui/16/spine/ui_fudai_1/ui_fudai_1', { size: [170, 170], x: -180, y: -6 }),
      model('spine3', '', { size: [240, 240], x: -180, scale: 0.24 }),
      model('spine2', '', { size: [170, 170], x: -180, y: -6 }),
      row('jumpRow1', { size: [340, 44], x: 110, y: 72, gap: 6 }, [
        caption('jumpWords1', '挑选任一', words),
        caption('jumpWords2', '宝藏类型', { ...words, color: look.gold }),
      ]),
      caption('jumpWords3', '完成任务', { ...words, size: [340, 40], x: 110, y: 26 }),
      caption('jumpWords4', '获取大量奖励', {
        size: [340, 48],
        x: 110,
        y: -22,
        fontSize: 34,
        outline: 3,
        color: look.gold,
      }),
      eventClock({ x: -14, y: -84 }, '购买倒计时:'),
    ],
  }),
  group('jumpKinds', { size: [INNER, 34] }, [text('jumpKindsWords', '宝藏类型', { size: [INNER, 34] })]),
  rows('gp_rewards', {
    size: [INNER, 112],
    gap: 24,
    horizontal: true,
    justify: 'center',
    cell: itemCell('thing', { side: 108, tappable: true }),
  }),
  button('btn_go', '前往', { kind: 'gold', size: [400, 104] }),
]);
