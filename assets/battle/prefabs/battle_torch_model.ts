import { link, type NodeSpec, use } from '#engine/prefab/build';
import { BattleTorchModel } from '#module/battle/show/entity/BattleTorchModel';
import { Pulse } from '#module/battle/show/entity/Pulse';
import { group, picture } from '../../kit';
import { pressable } from '../../kit/button';

const flame = group('flame', { y: 92 }, [
  picture('fire', 'icon/fire', { y: 14, size: [58, 58], parts: [use(Pulse)] }),
]);

/** Distance from the node's origin, where the player's own figure stands, to the torch beside it. */
const TORCH_X = 62;

/** A torch that stands on the ground. */
export default {
  name: 'battle_torch_model',
  size: [90, 110],
  anchor: [0.5 - TORCH_X / 90, 0],
  parts: [...pressable(), use(BattleTorchModel, { flame: link(flame) })],
  children: [
    group('torch', { x: TORCH_X, y: 12, scale: 0.66 }, [
      picture('shadow', 'kit/shadow', { size: [64, 20], y: 2 }),
      picture('post', 'kit/fight_torch', { y: 42 }),
      flame,
    ]),
  ],
} satisfies NodeSpec;
