import type { KitName } from '#assets/standin/kit';

/** Draws a picture of the interface at the size that the kit gives it. */
export type Skin = (width: number, height: number) => string;

export type Skins = Partial<Record<KitName, Skin>>;
