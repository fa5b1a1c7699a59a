import { type NodeSpec, use } from '#engine/prefab/build';
import { Aquarium } from '#module/fishing/component/Aquarium';
import { FishModelComponent } from '#module/fishing/component/FishModelComponent';
import {
  backdrop,
  button,
  caption,
  closeButton,
  cover,
  group,
  model,
  picture,
  ribbon,
} from '../../component';

/** Size of the fish models. Dividing by it makes each swimmer 1 wide, which the aquarium scales up. */
const MODEL_SIZE = 250;
const fish = model('fishModel', '', { x: -0.5, scale: 1 / MODEL_SIZE, parts: [use(FishModelComponent)] });
const swimmer: NodeSpec = {
  name: 'swimmer',
  children: [fish],
};

export default cover(
  'fishingBoxView',
  [
    backdrop('sea'),
    group('nodeBox', {
      top: 210,
      bottom: 235,
      left: 0,
      right: 0,
      anchor: [0, 0],
      parts: [use(Aquarium, { swimmer })],
    }),
    caption('noFish', '橙色和更好的鱼会搬进来', { size: [640, 44], fontSize: 28, active: false }),
  ],
  [
    ribbon('水族馆', { top: 24 }),
    closeButton('backBtn', { top: 16, right: 16 }),
    button('fishInfoBtn', '详情', { bottom: 42, center: [-137, undefined], size: [250, 96] }),
    button('upgradeBtn', '升级', {
      bottom: 42,
      center: [137, undefined],
      size: [250, 96],
      kind: 'gold',
      children: [picture('red_dot', 'kit/dot', { x: 115, y: 40, active: false })],
    }),
  ],
);
