import { luckOf } from '../people/luck';
import type { Line } from './lines';

/** Number of successive lines that stay together, since some of them answer each other. */
const BLOCK_SIZE = 4;
/** Number of successive blocks shuffled with each other. A small number keeps repetitions of a line far apart. */
const SHUFFLED_BLOCKS = 4;

/** The small talk with this running number: each round uses all lines once, in a different order. */
export function lineAt(lines: readonly Line[], place: number): string {
  const round = Math.floor(place / lines.length);
  const at = place % lines.length;
  const block = Math.floor(at / BLOCK_SIZE);
  const first = block - (block % SHUFFLED_BLOCKS);
  const blocks = Array.from(
    { length: Math.min(SHUFFLED_BLOCKS, lines.length / BLOCK_SIZE - first) },
    (_, i) => first + i,
  );
  const luck = (each: number) => luckOf('round', round, each);
  blocks.sort((a, b) => luck(a) - luck(b));
  return lines[blocks[block - first] * BLOCK_SIZE + (at % BLOCK_SIZE)][0];
}
