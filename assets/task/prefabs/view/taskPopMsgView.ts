import { cover, group, look, skin, text, valueBar } from '../../../component';

/** Low enough for the strip above all titles. */
const SIZE = [620, 68] as const;
const words = { size: [380, 28], x: -100, align: 'left' } as const;

export default cover('taskPopMsgView', [
  group('toastPlace', { size: [SIZE[0], 2], top: 0, center: [0, undefined] }, [
    skin('toast', 'card_light', {
      size: SIZE,
      active: false,
      children: [
        text('title_lb', '', { ...words, y: 14, fontSize: look.type.small, color: look.quiet }),
        text('desc_lb', '', { ...words, y: -12 }),
        valueBar('progress_bar', { size: [180, 28], x: 200 }),
      ],
    }),
  ]),
]);
