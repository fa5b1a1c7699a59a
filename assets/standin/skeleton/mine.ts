import type { Frame } from '../rules';
import { fade, move, stretch, turn } from './keys';
import { makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/** Seconds of a whole blow. */
const BLOW_TIME = 0.6;
/** Seconds into a blow when the pick hits. */
const HIT_TIME = 0.4;

/** A beaver with a pick. It looks to the left, where the crystal stands. */
export const miner: Stage = async ({ picture }) =>
  makeSkeleton({
    bones: [
      { name: 'body', y: 110 },
      // The hand, around which the pick turns.
      { name: 'hand', parent: 'body', x: -56, y: 0 },
    ],
    limbs: [
      { slot: 'shadow', bone: 'root', texture: await picture('kit/shadow'), width: 200, height: 44 },
      { slot: 'body', bone: 'body', texture: await picture('icon/beaver'), width: 220, height: 220 },
      {
        slot: 'pick',
        bone: 'hand',
        texture: await picture('icon/pick'),
        x: -64,
        y: 64,
        width: 170,
        height: 170,
      },
    ],
    motions: {
      qiao: {
        bones: {
          hand: turn([0, 0], [0.26, -62], [HIT_TIME, 34], [0.46, 28], [BLOW_TIME, 0]),
          body: turn([0, 0], [0.26, -7], [HIT_TIME, 9], [BLOW_TIME, 0]),
        },
      },
    },
    other: 'qiao',
    box: [-200, 0, 400, 300],
  });

/** A crystal that trembles under the blows, and bursts. */
export const crystal =
  (whole: Frame): Stage =>
  async ({ picture }) => {
    const side = { width: 300, height: 300 };
    return makeSkeleton({
      bones: [
        { name: 'rock', y: 150 },
        { name: 'flash', y: 150 },
        { name: 'sparks', y: 170 },
      ],
      limbs: [
        { slot: 'shadow', bone: 'root', texture: await picture('kit/shadow'), width: 280, height: 60 },
        { slot: 'rock', bone: 'rock', texture: await picture(whole), ...side },
        {
          slot: 'flash',
          bone: 'flash',
          texture: await picture('kit/glow_gold'),
          isHidden: true,
          width: 700,
          height: 700,
        },
        {
          slot: 'sparks',
          bone: 'sparks',
          texture: await picture('icon/sparkles'),
          isHidden: true,
          width: 200,
          height: 200,
        },
      ],
      motions: {
        bao1: {
          bones: {
            rock: {
              ...turn([0, 0], [HIT_TIME, 0], [0.44, 5], [0.5, -4], [0.56, 2], [BLOW_TIME, 0]),
              ...stretch([0, 1, 1], [HIT_TIME, 1, 1], [0.44, 1.06, 0.94], [BLOW_TIME, 1, 1]),
            },
            sparks: stretch([HIT_TIME, 0.3, 0.3], [BLOW_TIME, 0.9, 0.9]),
          },
          slots: { sparks: fade([0, 0], [HIT_TIME, 0], [0.43, 1], [BLOW_TIME, 0]) },
        },
        bao2: {
          bones: {
            rock: stretch([0, 1, 1], [HIT_TIME, 1, 1], [BLOW_TIME, 1.5, 1.5]),
            flash: stretch([0, 0.3, 0.3], [HIT_TIME, 0.3, 0.3], [BLOW_TIME, 1.2, 1.2]),
            sparks: stretch([HIT_TIME, 0.5, 0.5], [BLOW_TIME, 1.8, 1.8]),
          },
          slots: {
            rock: fade([0, 1], [HIT_TIME, 1], [BLOW_TIME, 0]),
            flash: fade([0, 0], [HIT_TIME, 0], [0.5, 1], [BLOW_TIME, 0.9]),
            sparks: fade([0, 0], [HIT_TIME, 0], [0.45, 1], [BLOW_TIME, 1]),
            shadow: fade([0, 1], [HIT_TIME, 1], [BLOW_TIME, 0]),
          },
        },
        // After the burst only light is left.
        daiji: {
          bones: {
            flash: stretch([0, 1.2, 1.2], [0.8, 1.3, 1.3], [1.6, 1.2, 1.2]),
            sparks: {
              ...stretch([0, 1.8, 1.8], [1.6, 1.8, 1.8]),
              ...move([0, 0, 0], [0.8, 0, 12], [1.6, 0, 0]),
            },
          },
          slots: {
            rock: fade([0, 0], [1.6, 0]),
            flash: fade([0, 0.9], [1.6, 0.9]),
            sparks: fade([0, 1], [1.6, 1]),
            shadow: fade([0, 0], [1.6, 0]),
          },
        },
      },
      other: 'bao1',
      box: [-180, 0, 360, 330],
    });
  };
