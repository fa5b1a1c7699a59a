import { cover, skin, text } from '../../../kit';

export default cover('tooltipView', [
  skin('bubble', 'bubble', { size: [300, 120], children: [text('tip', '', { y: 8, maxWidth: 460 })] }),
]);
