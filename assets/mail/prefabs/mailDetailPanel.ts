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
  scroll,
  share,
  text,
} from '../../component';

const BOTTOM_MARGIN = 32;

/** The letter. Code makes it higher when no gifts lie below it. */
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
    // Code makes the card one or two lines high. More gifts, as at an activity's end, scroll.
    card('giftCard', { top: 516, left: 32, right: 32, size: [608, 142] }, [
      scroll(
        'giftScroll',
        { top: 14, bottom: 14, left: 4, right: 4 },
        rows('list_item', {
          cell: itemCell('gift', { side: 110, tappable: true }),
          grid: true,
          hugs: true,
          justify: 'center',
          gap: 10,
          anchor: [0.5, 1],
          size: [600, 110],
        }),
      ),
    ]),
    picture('achieveImg', 'kit/tick', { bottom: BOTTOM_MARGIN + 8, center: [0, undefined], size: [84, 84] }),
  ]),
  button('btn_ope', '领 取', {
    kind: 'gold',
    size: [400, 100],
    bottom: BOTTOM_MARGIN,
    center: [0, undefined],
  }),
  button('btn_jubao', '举 报', { size: [180, 84], bottom: BOTTOM_MARGIN, left: 32, fontSize: 28 }),
  button('btn_reply', '回 复', {
    kind: 'gold',
    size: [share(1) - 192, 92],
    bottom: BOTTOM_MARGIN - 4,
    right: 32,
  }),
]);
