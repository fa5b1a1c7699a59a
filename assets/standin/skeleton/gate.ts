/*
 * Builds the tower's skeleton once both pictures have loaded. The tower hangs on `middle`, a child
 * of `body`, so turning or flattening `body` pivots at the ground, while the shadow hangs on
 * `root` and stays level. Unlisted names play `daiji`, whose unmoving keys give it a length of one
 * second.
 */
import { fade, move, stretch, turn } from './keys';
import { makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/**
 * The picture is centred on `middle` at 238, which puts its foot at 0.
 */
const [WIDTH, HEIGHT] = [340, 476];

/** The tower of the canyon: it stands firm, trembles under a blow, and sinks into the ground when it is lost. */
export const gate: Stage = async ({ picture }) =>
  makeSkeleton({
    bones: [
      { name: 'body' },
      { name: 'middle', parent: 'body', y: HEIGHT / 2 },
      { name: 'hit', y: HEIGHT / 2 },
      { name: 'top', y: HEIGHT },
    ],
    limbs: [
      { slot: 'shadow', bone: 'root', texture: await picture('kit/shadow'), width: 400, height: 74 },
      {
        slot: 'tower',
        bone: 'middle',
        texture: await picture('thing/canyon_gate'),
        width: WIDTH,
        height: HEIGHT,
      },
    ],
    motions: {
      daiji: { bones: { body: move([0, 0, 0], [1, 0, 0]) } },
      shouji: { bones: { body: turn([0, 0], [0.07, 2], [0.16, -2], [0.26, 1], [0.36, 0]) } },
      siwang: {
        bones: {
          body: {
            ...turn([0, 0], [0.1, 2], [0.2, -2], [0.3, 3], [1.1, 9]),
            ...stretch([0, 1, 1], [0.3, 1, 1], [1.1, 1.06, 0.12]),
          },
        },
        slots: { tower: fade([0, 1], [0.8, 1], [1.1, 0]), shadow: fade([0, 1], [0.9, 1], [1.1, 0]) },
      },
    },
    other: 'daiji',
    box: [-WIDTH / 2, 0, WIDTH, HEIGHT],
  });
