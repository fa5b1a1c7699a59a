import { button, heroLine, look, openLetter, panel, playerHead, richText, skin, text } from '../../component';

const BOTTOM_MARGIN = 32;

/** The letter. Code makes it higher when no team shows below it. */
const letter = openLetter('contentBg', 464, [
  text('lb_title', '', { top: 18, left: 106, size: [300, 38], fontSize: 28, align: 'left' }),
  text('lb_theme', 'from:系统', {
    top: 62,
    left: 106,
    size: [220, 26],
    fontSize: 20,
    color: look.quiet,
    align: 'left',
  }),
  richText('lb_time', '', { top: 26, right: 20, anchor: [1, 0.5], fontSize: 20, color: look.quiet }),
  richText('lb_date', '', { top: 62, right: 20, anchor: [1, 0.5], fontSize: 20, color: look.quiet }),
]);

export default panel('friendPetMailDetailPanel', { title: '详 情', size: [672, 960], at: [0, -8] }, [
  letter,
  skin('formationBigBg', 'card', {
    bottom: BOTTOM_MARGIN + 108,
    center: [0, undefined],
    size: [608, 268],
    children: [
      playerHead('playerHead', { size: [92, 92], x: -242, y: 70 }),
      text('playerName', '', { align: 'left', x: -182, y: 92, size: [300, 36], fontSize: 26 }),
      text('playerLevel', '', {
        align: 'left',
        x: -182,
        y: 52,
        size: [120, 30],
        fontSize: 20,
        color: look.quiet,
      }),
      text('playerFightCap', '', { align: 'left', x: -62, y: 52, size: [300, 30], fontSize: 22 }),
      heroLine('heroList', { side: 104, y: -60 }),
    ],
  }),
  button('btn_del', '删 除', {
    kind: 'coral',
    size: [220, 84],
    bottom: BOTTOM_MARGIN,
    left: 32,
    fontSize: 28,
  }),
  button('btn_watch', '回 放', {
    kind: 'gold',
    size: [376, 92],
    bottom: BOTTOM_MARGIN - 4,
    right: 32,
    icon: 'icon/film-frames',
  }),
]);
