import { link, type NodeSpec, use } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { BattleBuffEffectList } from '#module/battle/show/entity/BattleBuffEffectList';
import { BattleEntityModel } from '#module/battle/show/entity/BattleEntityModel';
import { model } from '../kit';
import { fighterStates, place } from './fighter';
import infoPrefab from './prefabs/battle_entity_model_hp_node';

/** A fighter's skeleton, and the points on its body at which effects show. */
export function figure(name: string, showsInfo = true): NodeSpec {
  const skeleton = model('model');
  return {
    name,
    anchor: [0.5, 0],
    parts: [
      fighterStates,
      use(BattleBuffEffectList),
      use(BattleEntityModel, { model: link(skeleton, GameSpine), infoPrefab, showsInfo }),
    ],
    children: [place('hit_back'), skeleton, place('hit'), place('top')],
  };
}
