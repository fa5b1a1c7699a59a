import type { NodeSpec } from '#engine/prefab/build';
import { centred, group, INNER, type Place, picture, share, skin } from '../kit';

const STEP_WIDTH = share(3) + 8;
/** The steps for the first, second and third place. `x` counts in steps from the centre. */
const steps = [
  { ground: 'card_gold', height: 172, x: 0, medal: '1st' },
  { ground: 'card_silver', height: 156, x: -1, medal: '2nd' },
  { ground: 'card_bronze', height: 142, x: 1, medal: '3rd' },
] as const;

/**
 * Three steps for the first three places; `cards` come in that order. A card's origin is the centre of its step's upper
 * edge: feet stand at 0, texts on the step lie below it, down to −130. `place` is that of the ground below the steps.
 */
export function podium(
  cards: readonly [NodeSpec, NodeSpec, NodeSpec],
  place: Place = {},
  /** Additional height, for steps that show more than texts. */
  taller = 0,
): NodeSpec {
  const blocks = steps.map(({ ground, height: low, x, medal }, i) => {
    const height = low + taller;
    return group(`podium${i + 1}`, { x: x * (STEP_WIDTH + 12), y: height }, [
      skin('step', ground, { size: [STEP_WIDTH, height], y: -height / 2 }),
      cards[i],
      picture('medal', `icon/${medal}-place-medal`, { size: [52, 52], x: 30 - STEP_WIDTH / 2, y: 118 }),
    ]);
  });
  // The first place comes last, and so is drawn over the others.
  return group('podium', { ...centred(place), size: place.size ?? [INNER, 0], anchor: [0.5, 0] }, [
    blocks[1],
    blocks[2],
    blocks[0],
  ]);
}
