import {
  button,
  card,
  fill,
  group,
  itemCell,
  look,
  openLetter,
  panel,
  picture,
  playerHead,
  richText,
  rows,
  share,
  text,
} from '../../component';

const FOOT = 32;

/** The letter itself: it grows where no gifts lie below it. */
const letter = openLetter('letter', 374, [
  playerHead('senderHead', { top: 18, left: 22, size: [68, 68] }),
  text('lb_theme', '', { top: 18, left: 106, size: [470, 38], fontSize: 28, align: 'left' }),
  richText('lb_date', '', { top: 62, left: 106, anchor: [0, 0.5], fontSize: 20, color: look.quiet }),
  text('lb_time', '', {
    top: 58,
    right: 20,
    size: [200, 26],
    fontSize: 20,
    color: look.quiet,
    align: 'right',
  }),
]);

export default panel('mailDetailPanel', { title: '详 情', size: [672, 960], at: [0, -8] }, [
  letter,
  group('gifts', { ...fill(), active: false }, [
    text('accessory_lb', '邮件附件', { center: [0, -6], size: [300, 36] }),
    card('giftCard', { center: [0, -122], size: [608, 164] }, [
      rows('list_item', {
        cell: itemCell('gift', { side: 120, tappable: true }),
        horizontal: true,
        justify: 'center',
        gap: 16,
        size: [580, 130],
      }),
    ]),
    picture('achieveImg', 'kit/tick', { center: [0, -280], size: [84, 84] }),
  ]),
  button('btn_ope', '领 取', { kind: 'gold', size: [400, 100], bottom: FOOT, center: [0, undefined] }),
  button('btn_jubao', '举 报', { size: [180, 84], bottom: FOOT, left: 32, fontSize: 28 }),
  button('btn_reply', '回 复', { kind: 'gold', size: [share(1) - 192, 92], bottom: FOOT - 4, right: 32 }),
]);
