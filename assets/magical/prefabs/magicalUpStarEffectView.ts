import { use } from '#engine/prefab/build';
import { TakesStage } from '#framework/view/widget/TakesStage';
import { cover, fill, model, skin } from '../../component';

export default cover('magicalUpStarEffectView', [
  skin('veil', 'veil', { ...fill(), color: '#0e1422', opacity: 200, parts: [use(TakesStage)] }),
  model('upStarEffect', '', { center: [0, 120] }),
]);
