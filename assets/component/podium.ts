import type { NodeSpec } from '#engine/prefab/build';
import { centred, group, INNER, type Place, picture, share, skin } from '../kit';

/** The steps in the order of their places: how high, and where from the middle. */
const STEP = share(3) + 8;
const steps = [
  { ground: 'card_gold', height: 172, x: 0, medal: '1st' },
  { ground: 'card_silver', height: 156, x: -1, medal: '2nd' },
  { ground: 'card_bronze', height: 142, x: 1, medal: '3rd' },
] as const;

/**
 * Three steps for the first three, who are handed over in the order of their places. Each card's origin is the middle of
 * its step's upper edge: feet stand at 0, words on the step lie below it, down to −130. The place is that of the ground
 * on which the steps stand.
 */
export function podium(
  cards: readonly [NodeSpec, NodeSpec, NodeSpec],
  place: Place = {},
  /** For steps with more on them than words. */
  taller = 0,
): NodeSpec {
  const blocks = steps.map(({ ground, height: low, x, medal }, i) => {
    const height = low + taller;
    return group(`podium${i + 1}`, { x: x * (STEP + 12), y: height }, [
      skin('step', ground, { size: [STEP, height], y: -height / 2 }),
      cards[i],
      picture('medal', `icon/${medal}-place-medal`, { size: [52, 52], x: 30 - STEP / 2, y: 118 }),
    ]);
  });
  // The first one stands before the others.
  return group('podium', { ...centred(place), size: place.size ?? [INNER, 0], anchor: [0.5, 0] }, [
    blocks[1],
    blocks[2],
    blocks[0],
  ]);
}
