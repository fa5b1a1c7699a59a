import type { NodeSpec } from '#engine/prefab/build';
import { FIELD, formationField } from '../component/formationField';
import { skin } from '../kit';

/** A player's team on the grass, to look at. */
export const lineUp = (): NodeSpec =>
  skin('field', 'stage', { size: FIELD, children: [formationField('formation', { blockTouch: true })] });
