import type { NodeSpec } from '#engine/prefab/build';
import { guildFlag, INNER, type Place, picture, skin } from '../component';

export const STAGE_HEIGHT = 300;
/** Left edge of the texts beside the flag, from the stage's centre. */
export const BESIDE_FLAG = -16;

/** A flag in the open air, on its pole. `children` stand beside it. */
export const flagStage = (place: Place, children: NodeSpec['children'] = []): NodeSpec =>
  skin('flagStage', 'stage', {
    center: [0, undefined],
    ...place,
    size: [INNER, STAGE_HEIGHT],
    children: [
      picture('hill', 'kit/platform', { x: -156, y: -116, size: [252, 63] }),
      skin('pole', 'fight_bar', { x: -250, y: -4, size: [16, 226], color: '#a1683a' }),
      picture('poleTop', 'kit/knob', { x: -250, y: 118, size: [36, 36], color: '#ffc94d' }),
      guildFlag('flag', 190, { x: -152, y: -2 }),
      ...children,
    ],
  });
