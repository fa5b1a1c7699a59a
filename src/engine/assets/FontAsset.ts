import { Asset } from './Asset';

/** A font, scalable or drawn as pictures. Not every text that uses one holds it, so a loaded font stays. */
export class FontAsset extends Asset {
  constructor(
    /** The name by which texts ask for it; empty for the system's own font. */
    readonly family: string,
    readonly isBitmap = false,
  ) {
    super();
  }
}
