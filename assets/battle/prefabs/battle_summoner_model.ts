import type { NodeSpec } from '#engine/prefab/build';
import { figure } from '../figure';

/** The figure of the player himself. It helps from behind his heroes and can't be hit, so it has no bars. */
export default figure('battle_summoner_model', false) satisfies NodeSpec;
