import { Asset } from './Asset';

/** The name of a way to draw, which is implemented in code, so there is no file to load. */
export class MaterialAsset extends Asset {}
