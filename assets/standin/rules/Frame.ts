import type { IconName } from '../icons';
import type { KitPicture, ThingName } from '../kit';
import type { ScenePicture } from '../scenes';

/** Name of a baked picture. */
export type Frame = KitPicture | `thing/${ThingName}` | `icon/${IconName}` | ScenePicture;
