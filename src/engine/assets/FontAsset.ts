import { Asset } from './Asset';

/** A scalable font or a bitmap font. It is never released, as not every text that uses it holds a reference. */
export class FontAsset extends Asset {
  constructor(
    /** The name by which texts ask for it; empty for the system's own font. */
    readonly family: string,
    readonly isBitmap = false,
  ) {
    super();
  }
}
