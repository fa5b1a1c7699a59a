import { luckOf } from '../people/luck';
import type { Line } from './lines';

/** So many lines that stand together are said together: some of them answer each other. */
const BLOCK = 4;
/** So many blocks change places in each round of all lines: nobody says the same again for most of an hour. */
const BLOCKS = 4;

/** What somebody says when nobody has asked him anything: all lines in turn, and each time in another order. */
export function lineAt(lines: readonly Line[], place: number): string {
  const round = Math.floor(place / lines.length);
  const at = place % lines.length;
  const block = Math.floor(at / BLOCK);
  const first = block - (block % BLOCKS);
  const blocks = Array.from({ length: Math.min(BLOCKS, lines.length / BLOCK - first) }, (_, i) => first + i);
  const luck = (each: number) => luckOf('round', round, each);
  blocks.sort((a, b) => luck(a) - luck(b));
  return lines[blocks[block - first] * BLOCK + (at % BLOCK)][0];
}
