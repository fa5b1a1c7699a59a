import type { NodeSpec } from '#engine/prefab/build';
import { FIELD_SIZE, formationField } from '../component/formationField';
import { caption, skin } from '../kit';

/** A player's team on the field, for display only. */
export const lineUp = (): NodeSpec =>
  skin('field', 'stage', {
    size: FIELD_SIZE,
    children: [
      formationField('formation', { blockTouch: true }),
      caption('lineUp', '阵 容', { top: 14, left: 16, size: [150, 40], fontSize: 28, align: 'left' }),
    ],
  });
