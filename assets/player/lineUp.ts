import type { NodeSpec } from '#engine/prefab/build';
import { FIELD_SIZE, formationField } from '../component/formationField';
import { skin } from '../kit';

/** A player's team on the field, for display only. */
export const lineUp = (): NodeSpec =>
  skin('field', 'stage', { size: FIELD_SIZE, children: [formationField('formation', { blockTouch: true })] });
