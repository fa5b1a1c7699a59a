import type { NodeSpec } from '#engine/prefab/build';
import { type Place, ribbon } from '../kit';

/** The ribbon of a panel whose code writes the title. The label has the node name `name`. */
export function titleBar(name: string, words = '', place?: Place): NodeSpec {
  return ribbon(words, place, name);
}
