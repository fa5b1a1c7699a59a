import { Asset } from './Asset';

export class BinaryAsset extends Asset {
  constructor(readonly content?: ArrayBuffer) {
    super();
  }
}
