import { cover, fill, group, picture } from '../../../../kit';

export default cover('commonEffectView', [
  picture('mask', 'kit/veil', { ...fill(), opacity: 0 }),
  group('stage', { center: [0, 0] }),
]);
