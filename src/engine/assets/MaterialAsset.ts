import { Asset } from './Asset';

/** The name of a way to draw. What it does is written in code, so there is no file to load. */
export class MaterialAsset extends Asset {}
