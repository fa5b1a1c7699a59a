import type { NodeSpec } from '#engine/prefab/build';
import { figure } from '../figure';

/** The player's own figure. It helps from behind the heroes and can't be hit, so it has no bars. */
export default figure('battle_summoner_model', false) satisfies NodeSpec;
