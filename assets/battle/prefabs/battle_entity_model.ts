import { link, type NodeSpec, use } from '#engine/prefab/build';
import { GameSpine } from '#extension/game/GameSpine';
import { BattleBuffEffectList } from '#module/battle/show/entity/BattleBuffEffectList';
import { BattleEntityModel } from '#module/battle/show/entity/BattleEntityModel';
import { model } from '../../kit';
import { fighterStates, place } from '../fighter';
import infoPrefab from './battle_entity_model_hp_node';

const figure = model('model');

/** Anybody who fights. */
export default {
  name: 'battle_entity_model',
  anchor: [0.5, 0],
  parts: [
    fighterStates,
    use(BattleBuffEffectList),
    use(BattleEntityModel, { model: link(figure, GameSpine), infoPrefab }),
  ],
  children: [place('hit_back'), figure, place('hit'), place('top')],
} satisfies NodeSpec;
