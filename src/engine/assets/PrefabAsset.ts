import type { Node } from '../scene/Node';
import { Asset } from './Asset';

/** A node tree that can be built any number of times. */
export class PrefabAsset extends Asset {
  constructor(
    name: string,
    readonly create: () => Node,
  ) {
    super();
    this.name = name;
  }
}
