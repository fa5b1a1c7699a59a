import type { NodeSpec } from '#engine/prefab/build';
import { figure } from '../figure';

/** Anybody who fights. */
export default figure('battle_entity_model') satisfies NodeSpec;
