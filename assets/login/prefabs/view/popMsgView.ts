import { caption, cover, picture, skin } from '../../../kit';

export default cover('popMsgView', [
  skin('toast', 'toast', {
    size: [400, 64],
    children: [picture('toastIcon', '', { size: [44, 44] }), caption('toastText', '', { fontSize: 26 })],
  }),
]);
