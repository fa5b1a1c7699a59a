import { cover, fill, model, skin } from '../../component';

export default cover('magicalUpStarEffectView', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 140 }),
  model('upStarEffect', '', { center: [0, 120] }),
]);
