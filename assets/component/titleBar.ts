import type { NodeSpec } from '#engine/prefab/build';
import { type Place, ribbon } from '../kit';

/** The ribbon of a panel whose code writes the title: the label bears the name that the code looks for. */
export function titleBar(name: string, words = '', place?: Place): NodeSpec {
  return ribbon(words, place, name);
}
