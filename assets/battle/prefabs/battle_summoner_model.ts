import type { NodeSpec } from '#engine/prefab/build';
import { figure } from '../figure';

/** The player's own figure: it helps from behind, and nobody can hit it. */
export default figure('battle_summoner_model', false) satisfies NodeSpec;
