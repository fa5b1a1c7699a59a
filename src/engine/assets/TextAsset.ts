import { Asset } from './Asset';

export class TextAsset extends Asset {
  constructor(readonly text: string) {
    super();
  }
}
