import type { NodeSpec } from '#engine/prefab/build';
import { chooser, itemCell, picture, richText, row } from '../component';

/** The parts of an exchange of shards: what the player gives and gets, and how many times. */
export const chipExchange = (): NodeSpec[] => [
  richText('tipsLb', '', { maxWidth: 520, fontSize: 26, lineHeight: 38 }),
  row('exchange', { size: [544, 200], gap: 40 }, [
    itemCell('costItem', { named: true }),
    picture('arrow', 'kit/arrow_next', { size: [56, 44] }),
    itemCell('targetItem', { named: true }),
  ]),
  chooser('optGroup'),
];
