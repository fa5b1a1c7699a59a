import {
  button,
  caption,
  eventPanel,
  eventStage,
  INNER,
  itemCell,
  look,
  picture,
  richText,
  rows,
  skin,
  text,
} from '../../../component';

const privileges = [
  '1、游戏版本内容信息抢先知情',
  '2、专属服务，更优先的需求反馈渠道',
  '3、专属福利礼包',
] as const;

export default eventPanel(
  'ActView21',
  '尊享特权',
  [672, 910],
  eventStage(
    [INNER, 230],
    [
      picture('crown', 'icon/crown', { size: [150, 150], x: -196, y: -16 }),
      caption('memberWords', '恭喜您获得', { size: [330, 40], x: 96, y: 20, fontSize: 28 }),
      caption('memberWords2', '尊享服务专属特权', {
        size: [350, 56],
        x: 96,
        y: -34,
        fontSize: 38,
        outline: 3,
        color: look.gold,
      }),
    ],
  ),
  [
    ...privileges.map((words, i) =>
      text(`privilege${i + 1}`, words, {
        size: [540, 40],
        top: 312 + i * 46,
        center: [0, undefined],
        fontSize: 26,
        align: 'left',
      }),
    ),
    rows('rewardList', {
      size: [INNER, 112],
      top: 474,
      center: [0, undefined],
      gap: 20,
      horizontal: true,
      justify: 'center',
      cell: itemCell('thing', { side: 108, tappable: true }),
    }),
    skin('memberNote', 'pill', {
      size: [INNER, 56],
      top: 630,
      center: [0, undefined],
      children: [
        richText(
          'memberNoteText',
          '<outline width=2 color=#000000>（<color=#ff77ca><size=24>完成认证且添加专属微信客服</size></color>后即可获得以上特权）</outline>',
          { fontSize: 20, color: '#ffffff' },
        ),
      ],
    }),
    button('buyBtn', '前往认证', { kind: 'gold', size: [400, 104], bottom: 34, center: [0, undefined] }),
  ],
);
