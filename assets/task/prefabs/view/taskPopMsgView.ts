import { cover, group, look, skin, text, valueBar } from '../../../component';

/** Size of the message, which fits between the two buttons at the top of many screens. */
const SIZE = [500, 68] as const;
const words = { size: [274, 28], x: -230, align: 'left' } as const;

export default cover('taskPopMsgView', [
  group('toastPlace', { size: [SIZE[0], 2], top: 0, center: [0, undefined] }, [
    skin('toast', 'card_light', {
      size: SIZE,
      active: false,
      children: [
        text('title_lb', '', { ...words, y: 14, fontSize: look.type.small, color: look.quiet }),
        text('desc_lb', '', { ...words, y: -12 }),
        text('more_lb', '', { size: [50, 34], x: 72, fontSize: 26, color: look.quiet }),
        valueBar('progress_bar', { size: [132, 26], x: 166 }),
      ],
    }),
  ]),
]);
