import type { NodeSpec } from '#engine/prefab/build';
import { figure } from '../figure';

/** The figure of a hero or a monster in a battle. */
export default figure('battle_entity_model') satisfies NodeSpec;
