import { caption, picture, row } from '../../../../kit';

export default row('floatingTip', { gap: 6, hugs: true, size: [0, 44] }, [
  picture('tipIcon', '', { size: [36, 36] }),
  caption('tipText', '', { fontSize: 26 }),
]);
