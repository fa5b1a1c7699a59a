import {
  button,
  dayCell,
  EVENT_BODY,
  EVENT_FOOT,
  eventPage,
  INNER,
  text,
  wideList,
} from '../../../component';

const BUTTON = [288, 96] as const;

export default eventPage(
  'ActView8',
  [
    wideList('signList', { cell: dayCell('signDay'), top: EVENT_BODY, bottom: EVENT_FOOT + 112 }),
    text('signTips', '', {
      size: [290, 40],
      bottom: EVENT_FOOT + 28,
      center: [145 - INNER / 2, undefined],
      align: 'left',
      fontSize: 26,
    }),
    button('signBtn', '签 到', {
      kind: 'gold',
      size: BUTTON,
      bottom: EVENT_FOOT,
      center: [(INNER - BUTTON[0]) / 2, undefined],
    }),
  ],
  [button('helpBtn', '说明', { small: true, size: [108, 48], x: 258, y: -58, fontSize: 20 })],
);
