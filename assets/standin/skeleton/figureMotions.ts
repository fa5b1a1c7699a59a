/*
 * Builds the tables of keyframe motions that `makeFigure` hands to `makeSkeleton`, one for figures
 * and one for things. Helpers from `keys` yield timelines, `body` merges them onto the bone at the
 * feet, and `leap` adds a matching shadow. Since `body` sits at the origin, turns and stretches
 * pivot on the ground, while `middle`, its child at half height, serves for the somersault.
 */
import { fade, move, stretch, turn } from './keys';
import type { Motion } from './makeSkeleton';

/**
 * Each part brings a key such as `translate`, `scale` or `rotate`. A second part of the same kind
 * would replace the first, not add to it.
 */
const body = (...parts: object[]): Motion => ({ bones: { body: Object.assign({}, ...parts) } });

/** The shadow stays on the ground and shrinks until the figure is at its highest, then grows until it has landed. */
const leap = (motion: Motion, highest: number, landed: number): Motion => ({
  bones: { ...motion.bones, shadow: stretch([0, 1, 1], [highest, 0.78, 0.78], [landed, 1, 1]) },
});

/**
 * First and last pose match, so it loops without a jump. At 0.9 seconds a figure 440 high reaches
 * about 455.
 */
const rest = body(stretch([0, 1, 1], [0.9, 0.982, 1.035], [1.8, 1, 1]));
/**
 * The squash at 0.46 comes just after the landing at 0.44. Both tables need this name, as
 * `makeFigure` plays it for unlisted names.
 */
const nod = leap(
  body(
    move([0, 0, 0], [0.24, 0, 42], [0.44, 0, 0]),
    stretch([0, 1, 1], [0.1, 1.05, 0.94], [0.24, 0.97, 1.04], [0.46, 1.05, 0.95], [0.6, 1, 1]),
  ),
  0.24,
  0.44,
);
/**
 * Two jumps, 130 and then 50 high, but the shadow follows only the first. The equal moves at 0 and
 * 0.12 hold the feet down during the crouch.
 */
const joy = leap(
  body(
    move([0, 0, 0], [0.12, 0, 0], [0.36, 0, 130], [0.6, 0, 0], [0.68, 0, 0], [0.82, 0, 50], [0.96, 0, 0]),
    stretch(
      [0, 1, 1],
      [0.12, 1.1, 0.86],
      [0.34, 0.94, 1.08],
      [0.62, 1.1, 0.88],
      [0.8, 0.98, 1.03],
      [1.1, 1, 1],
    ),
    turn([0, 0], [0.36, 7], [0.6, 0], [0.82, -5], [1, 0]),
  ),
  0.36,
  0.6,
);
/**
 * Draws back 46, then lunges 170 to the right, the way the figure looks.
 */
const strike = body(
  move([0, 0, 0], [0.2, -46, 0], [0.32, 170, 14], [0.4, 160, 0], [0.7, 0, 0]),
  turn([0, 0], [0.2, 11], [0.32, -17], [0.44, -9], [0.7, 0]),
  stretch([0, 1, 1], [0.2, 0.94, 1.04], [0.32, 1.12, 0.93], [0.5, 1, 1]),
);
/** Gathers strength, leaps, and comes down hard. */
const shout = leap(
  body(
    move([0, 0, 0], [0.26, -24, 0], [0.52, 40, 170], [0.68, 90, 0], [0.8, 80, 0], [1.05, 0, 0]),
    stretch([0, 1, 1], [0.26, 1.14, 0.8], [0.5, 0.93, 1.1], [0.7, 1.2, 0.78], [0.9, 1, 1]),
    turn([0, 0], [0.26, 10], [0.52, 6], [0.68, -14], [1.05, 0]),
  ),
  0.52,
  0.68,
);
/** The motion `shout` with a somersault. */
const whirl: Motion = {
  bones: { ...shout.bones, middle: turn([0, 0], [0.26, 0], [0.66, -360], [1.05, -360]) },
};

/** Motions of a whole drawing, for a height of 440. All but the death begin and end at rest. */
export const figureMotions = {
  daiji: rest,
  paobu: leap(
    body(
      move([0, 0, 0], [0.27, 0, 52], [0.54, 0, 0]),
      stretch([0, 1.06, 0.93], [0.13, 0.98, 1.04], [0.4, 0.98, 1.03], [0.54, 1.06, 0.93]),
      turn([0, -6], [0.27, 2], [0.54, -6]),
    ),
    0.27,
    0.54,
  ),
  paobu2: leap(
    body(
      move([0, 0, 0], [0.18, 0, 66], [0.36, 0, 0]),
      stretch([0, 1.1, 0.9], [0.1, 0.98, 1.05], [0.36, 1.1, 0.9]),
      turn([0, -12], [0.18, -5], [0.36, -12]),
    ),
    0.18,
    0.36,
  ),
  gongji: strike,
  jineng: shout,
  jineng2: whirl,
  jineng3: shout,
  jineng4: whirl,
  shouji: body(
    move([0, 0, 0], [0.06, -38, 0], [0.14, 22, 0], [0.22, -16, 0], [0.3, 8, 0], [0.4, 0, 0]),
    turn([0, 0], [0.06, 10], [0.2, -4], [0.4, 0]),
  ),
  siwang: {
    bones: {
      body: {
        ...move([0, 0, 0], [0.2, -30, 50], [0.46, -40, 130], [0.56, -40, 158], [0.66, -40, 130]),
        ...turn([0, 0], [0.14, -8], [0.46, 88], [0.56, 82], [0.66, 88]),
        ...stretch([0, 1, 1], [0.8, 0.94, 0.94]),
      },
    },
    slots: { body: fade([0, 1], [0.5, 1], [0.9, 0.82]) },
  },
  shengli: joy,
  // Mining and weeping
  qiao: body(turn([0, 0], [0.28, 14], [0.42, -18], [0.52, -12], [0.8, 0])),
  kuqi: body(
    move([0, 0, 0], [0.12, -7, 0], [0.24, 7, 0], [0.36, -7, 0], [0.48, 7, 0], [0.6, 0, 0]),
    stretch([0, 1, 1], [0.3, 1.04, 0.92], [0.6, 1, 1]),
  ),
  nod,
} satisfies Record<string, Motion>;

/** Boxes and crystals shake, then burst open. */
const quake = body(
  turn([0, 0], [0.08, 5], [0.18, -5], [0.28, 6], [0.38, -6], [0.5, 0]),
  stretch([0, 1, 1], [0.5, 0.94, 1.05], [0.62, 1.22, 0.86], [0.8, 0.97, 1.05], [0.95, 1, 1]),
);

/**
 * These motions only turn and stretch, so they need no distances scaled to the lower height of
 * things.
 */
export const thingMotions = {
  daiji: rest,
  kaixiang: quake,
  bao1: body(turn([0, 0], [0.1, 5], [0.3, -5], [0.4, 0])),
  bao2: quake,
  nod: quake,
} satisfies Record<string, Motion>;
