import { cover, group, look, skin, text, valueBar } from '../../../component';

export default cover('taskPopMsgView', [
  group('toastPlace', { size: [560, 2], top: 0, center: [0, undefined] }, [
    skin('toast', 'card_light', {
      size: [560, 132],
      active: false,
      children: [
        text('title_lb', '', { size: [500, 32], y: 40, fontSize: look.type.small, color: look.quiet }),
        text('desc_lb', '', { size: [500, 34], y: 10 }),
        valueBar('progress_bar', { size: [420, 28], y: -32 }),
      ],
    }),
  ]),
]);
