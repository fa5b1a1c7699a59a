import { fadeOften as fade, type Moment, move, stretch, turn } from './keys';
import { hanging, linePieces, linkageBones, linkageMotion, type Point, type Pose, tipOf } from './linkage';
import { type Limb, type Motion, makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/** The hand that holds the rod, from the screen's centre. */
const HAND: Point = [-162, -170];
/** Place of the float on the water. */
const FLOAT_PLACE: Point = [186, -84];
/** Place on the raft where the angler sits. */
const SEAT: Point = [-154, -245];

const LOW_ROD: Pose['rod'] = [38, 35, 32];
const RAISED_ROD: Pose['rod'] = [55, 53, 51];
/** Length of the line while the float hangs from the rod's tip. */
const HANGING_LENGTH = 54;

const gone = fade([0, 0]);

const wave = (time: number, seconds: number) => Math.sin((time / seconds) * 2 * Math.PI);
/** Rises smoothly from 0 to 1 between two times. */
const ease = (time: number, from: number, to: number) => {
  const part = Math.min(1, Math.max(0, (time - from) / (to - from)));
  return part * part * (3 - 2 * part);
};
const between = (from: number, to: number, part: number) => from + (to - from) * part;
const mix = (from: Pose['rod'], to: Pose['rod'], part: number): Pose['rod'] => [
  between(from[0], to[0], part),
  between(from[1], to[1], part),
  between(from[2], to[2], part),
];
const bentRod = (base: number, by: number): Pose['rod'] => [base, base - by * 0.45, base - by];
const offset = ([x, y]: Point, dx: number, dy: number): Point => [x + dx, y + dy];

/** The float hangs from the rod's tip and swings, with or without a catch. */
const hung = (rod: Pose['rod'], swing: number): Pose => ({
  rod,
  ...hanging(tipOf(HAND, rod), HANGING_LENGTH, swing),
});
const resting = (time: number): Pose =>
  hung(mix(RAISED_ROD, [57, 55, 53], wave(time, 4.8) / 2 + 0.5), 5 * wave(time, 2.4));
const waiting = (time: number): Pose => ({
  rod: LOW_ROD,
  float: offset(FLOAT_PLACE, 0, 4 * wave(time, 2.4)),
  lean: 3 * wave(time, 4.8),
  sag: 26,
});

/** Seconds into a cast when the rod is fully back and fully forward, the float flies off and lands, and all is over. */
const [ROD_BACK, ROD_FORWARD, FLOAT_RELEASE, FLOAT_LANDING, CAST_END] = [0.34, 0.52, 0.43, 0.92, 1.2];

const swung = (time: number): Pose['rod'] => {
  if (time < ROD_BACK) {
    const part = ease(time, 0, ROD_BACK);
    const lag = 26 * Math.sin(part * Math.PI);
    return mix(RAISED_ROD, [112, 112 - lag * 0.5, 112 - lag], part);
  }
  if (time < ROD_FORWARD) {
    const part = ease(time, ROD_BACK, ROD_FORWARD);
    const lag = 46 * Math.sin(part * Math.PI);
    const base = between(112, 26, part);
    return [base, base + lag * 0.5, base + lag];
  }
  return mix([26, 20, 14], LOW_ROD, ease(time, ROD_FORWARD, CAST_END));
};

/** The rod swings back and forward, and the float flies in a high arc. */
const thrown = (time: number): Pose => {
  const rod = swung(time);
  if (time < FLOAT_RELEASE)
    return {
      rod,
      ...hanging(tipOf(HAND, rod), HANGING_LENGTH, 44 * Math.sin((time / FLOAT_RELEASE) * Math.PI * 1.5)),
    };
  const from = hanging(tipOf(HAND, swung(FLOAT_RELEASE)), HANGING_LENGTH, -44).float;
  const part = Math.min(1, (time - FLOAT_RELEASE) / (FLOAT_LANDING - FLOAT_RELEASE));
  const height = 4 * 170 * part * (1 - part);
  // The float dips where it lands.
  const dip = -14 * Math.sin(Math.PI * Math.max(0, (time - FLOAT_LANDING) / (CAST_END - FLOAT_LANDING)));
  return {
    rod,
    float: [between(from[0], FLOAT_PLACE[0], part), between(from[1], FLOAT_PLACE[1], part) + height + dip],
    lean: between(-70, 0, ease(part, 0.1, 1)),
    sag: 26 * ease(time, 0.7, CAST_END),
  };
};

/** Seconds of a bite, and of one tug of the fish to and fro. */
const [BITE_TIME, TUG_TIME] = [0.5, 1.6];
/** Height of the angler's jump at a bite. */
const JUMP_HEIGHT = 20;
const jumping = (time: number) => JUMP_HEIGHT * Math.sin(Math.PI * Math.min(1, time / 0.36));

/** The hooked fish pulls the float to and fro. */
const tugged = (time: number): Pose => ({
  rod: bentRod(37 + 2 * wave(time, TUG_TIME / 2), 36 + 5 * wave(time, TUG_TIME)),
  float: offset(FLOAT_PLACE, 34 * wave(time, TUG_TIME), -20 + 4 * wave(time, TUG_TIME / 2)),
  lean: 16 * wave(time + 0.2, TUG_TIME),
});

const bitten = (time: number): Pose => {
  const part = ease(time, 0, 0.12);
  const goal = tugged(0);
  const late = ease(time, 0.12, BITE_TIME);
  return {
    rod: mix(LOW_ROD, goal.rod, ease(time, 0.04, 0.22)),
    hand: [0, jumping(time)],
    float: offset(FLOAT_PLACE, 0, -26 * part + 6 * late),
    lean: between(0, goal.lean ?? 0, late),
    sag: 26 * (1 - part),
  };
};

/** Seconds until the catch hangs still from the rod. */
const CATCH_TIME = 0.9;

/** The catch flies up past the rod's tip, then hangs from it. */
const landed = (time: number): Pose => {
  const rod = mix(tugged(0).rod, resting(0).rod, ease(time, 0.05, 0.5));
  const goal = hanging(tipOf(HAND, rod), HANGING_LENGTH, 16 * Math.exp(-3 * time) * Math.cos(time * 9));
  const part = ease(time, 0, 0.56);
  const { float: from, lean = 0 } = tugged(0);
  return {
    rod,
    float: [
      between(from[0], goal.float[0], part),
      between(from[1], goal.float[1], part) + 150 * Math.sin(Math.PI * part),
    ],
    lean: between(lean, goal.lean ?? 0, part),
  };
};

/** Seconds of the motions in which the fish gets away. */
const ESCAPE_TIME = 1.2;

/** The line has snapped: the rod springs up and trembles. */
const broken = (time: number): Pose => {
  const shaken = Math.exp(-4 * time) * Math.cos(time * 16);
  const part = ease(time, 0, 0.14);
  const rod = mix(tugged(0).rod, [66 + 14 * shaken, 65 + 26 * shaken, 64 + 38 * shaken], part);
  return {
    rod,
    float: offset(FLOAT_PLACE, 74 * ease(time, 0, ESCAPE_TIME), -20 + 26 * ease(time, 0, 0.5)),
    lean: between(tugged(0).lean ?? 0, 20, ease(time, 0, 0.6)),
  };
};

/** The fish has freed itself: the float comes up and lies on the water again. */
const escaped = (time: number): Pose => {
  const part = ease(time, 0, 0.4);
  const from = tugged(0);
  const bob = 12 * Math.exp(-3 * time) * Math.sin(time * 12);
  return {
    rod: mix(from.rod, LOW_ROD, ease(time, 0, 0.5)),
    float: offset(FLOAT_PLACE, 0, -20 * (1 - part) + bob),
    lean: (from.lean ?? 0) * (1 - part),
    sag: 26 * part,
  };
};

/** The angler breathes once in 2.4 seconds, and not at all in shorter motions. */
const breathing = (seconds: number) =>
  stretch(
    ...Array.from(
      { length: 2 * Math.floor(seconds / 2.4) + 1 },
      (_, i): Moment => (i % 2 ? [i * 1.2, 0.988, 1.022] : [i * 1.2, 1, 1]),
    ),
  );
/** A ring on the water spreads and fades. */
const spreads = (begin: number, seconds = 2.4) => ({
  bone: stretch([0, 0.4, 0.4], [begin, 0.4, 0.4], [begin + seconds, 1.3, 1.3]),
  slot: fade([0, 0], [begin, 0], [begin + 0.15, 0.9], [begin + seconds, 0]),
});
const foams = (begin: number, size: number, seconds = 0.5) => ({
  bone: stretch(
    [0, 0.2, 0.2],
    [begin, size * 0.3, size * 0.2],
    [begin + seconds * 0.3, size, size],
    [begin + seconds, size * 1.1, size * 0.5],
  ),
  slot: fade([0, 0], [begin, 0], [begin + 0.05, 1], [begin + seconds / 2, 1], [begin + seconds, 0]),
});
const landing = {
  ring: spreads(FLOAT_LANDING - 0.02, CAST_END - FLOAT_LANDING + 0.02),
  splash: foams(FLOAT_LANDING - 0.04, 0.5, CAST_END - FLOAT_LANDING + 0.04),
};
const afloat = fade([0, 1]);
const sunk = fade([0, 0.6]);

/** Completes a motion: parts that the caller leaves out get their resting state. */
function motion(
  seconds: number,
  perSecond: number,
  poseAt: (time: number) => Pose,
  { bones = {}, slots = {} }: Motion = {},
): Motion {
  return {
    bones: { body: breathing(seconds), ...linkageMotion(HAND, seconds, perSecond, poseAt), ...bones },
    slots: {
      ...Object.fromEntries(linePieces.map((name) => [name, afloat])),
      float: afloat,
      ring: gone,
      splash: gone,
      shade: gone,
      mark: gone,
      ...slots,
    },
  };
}

const excited = {
  ...move([0, 0, 0], [0.16, 0, JUMP_HEIGHT], [0.36, 0, 0], [BITE_TIME, 0, 0]),
  ...stretch([0, 1, 1], [0.1, 0.96, 1.05], [0.36, 1.05, 0.95], [BITE_TIME, 1, 1]),
};
const leansBack = turn([0, 0], [0.4, 2], [0.8, 0], [1.2, 2], [TUG_TIME, 0]);
/** The fish's shadow follows the float. It looks the same for every fish, so it doesn't give the catch away. */
const shadeSwims = {
  ...move(
    ...[0, 0.2, 0.4, 0.6, 0.8, 1, 1.2, 1.4, 1.6].map(
      (time): Moment => [time, 34 * wave(time, TUG_TIME), 3 * wave(time, TUG_TIME / 2)],
    ),
  ),
  ...stretch(
    [0, 1, 1],
    [0.2, 0.96, 1.06],
    [0.4, 1, 1],
    [0.6, 0.96, 1.06],
    [0.8, 1, 1],
    [1, 0.96, 1.06],
    [1.2, 1, 1],
    [1.4, 0.96, 1.06],
    [TUG_TIME, 1, 1],
  ),
};

const motions: Readonly<Record<string, Motion>> = {
  daiji: motion(4.8, 10, resting),
  paogan: motion(CAST_END, 40, thrown, {
    bones: {
      body: turn([0, 0], [ROD_BACK, 5], [ROD_FORWARD, -4], [0.8, 0], [CAST_END, 0]),
      ring: landing.ring.bone,
      splash: landing.splash.bone,
    },
    slots: { ring: landing.ring.slot, splash: landing.splash.slot },
  }),
  dengdai: motion(4.8, 10, waiting, {
    bones: { ring: stretch([0, 0.4, 0.4], [2.39, 1.3, 1.3], [2.4, 0.4, 0.4], [4.8, 1.3, 1.3]) },
    slots: { ring: fade([0, 0], [0.2, 0.9], [2.39, 0], [2.4, 0], [2.6, 0.9], [4.8, 0]) },
  }),
  zhongyu1: motion(BITE_TIME, 40, bitten, {
    bones: {
      body: excited,
      mark: stretch([0, 0.2, 0.2], [0.1, 1.25, 1.25], [0.18, 1, 1], [BITE_TIME, 1, 1]),
      splash: foams(0.02, 0.62, 0.46).bone,
      ring: spreads(0.02, 0.48).bone,
    },
    slots: {
      mark: fade([0, 0], [0.06, 1], [0.42, 1], [BITE_TIME, 0]),
      splash: foams(0.02, 0.62, 0.46).slot,
      ring: spreads(0.02, 0.48).slot,
      shade: fade([0, 0], [0.14, 0], [BITE_TIME, 0.75]),
      float: fade([0, 1], [0.12, 0.6], [BITE_TIME, 0.6]),
    },
  }),
  zhongyu2: motion(TUG_TIME, 15, tugged, {
    bones: {
      body: leansBack,
      shade: shadeSwims,
      splash: {
        ...move([0, 0, -6], [0.4, 34, -6], [0.8, 0, -6], [1.2, -34, -6], [TUG_TIME, 0, -6]),
        ...stretch(
          [0, 0.4, 0.3],
          [0.4, 0.56, 0.46],
          [0.8, 0.4, 0.3],
          [1.2, 0.56, 0.46],
          [TUG_TIME, 0.4, 0.3],
        ),
      },
      ring: stretch([0, 0.5, 0.5], [0.79, 1.2, 1.2], [0.8, 0.5, 0.5], [TUG_TIME, 1.2, 1.2]),
    },
    slots: {
      float: sunk,
      shade: fade([0, 0.75]),
      splash: fade([0, 0.25], [0.4, 0.8], [0.8, 0.25], [1.2, 0.8], [TUG_TIME, 0.25]),
      ring: fade([0, 0], [0.1, 0.8], [0.79, 0], [0.8, 0], [0.9, 0.8], [TUG_TIME, 0]),
    },
  }),
  shanggou1: motion(CATCH_TIME, 40, landed, {
    bones: {
      body: {
        ...move([0, 0, 0], [0.3, 0, 0], [0.5, 0, 26], [0.7, 0, 0], [CATCH_TIME, 0, 0]),
        ...turn([0, 0], [0.2, 7], [0.6, 0], [CATCH_TIME, 0]),
      },
      // The catch grows out of the foam.
      hook: stretch([0, 0.1, 0.1], [0.05, 0.3, 0.3], [0.2, 1, 1], [CATCH_TIME, 1, 1]),
      splash: foams(0, 1.15).bone,
      ring: spreads(0.02, 0.8).bone,
    },
    slots: {
      splash: foams(0, 1.15).slot,
      ring: spreads(0.02, 0.8).slot,
      shade: fade([0, 0.75], [0.1, 0]),
      float: fade([0, 0.6], [0.1, 1]),
    },
  }),
  shanggou2: motion(2.4, 12, (time) => hung(resting(0).rod, 4 * wave(time, 2.4))),
  duanxian: motion(ESCAPE_TIME, 30, broken, {
    bones: {
      body: { ...turn([0, 0], [0.14, 13], [0.4, 8], [0.7, 0], [ESCAPE_TIME, 0]) },
      shade: move([0, 0, 0], [ESCAPE_TIME, 190, -30]),
      splash: foams(0, 0.7).bone,
      ring: spreads(0.02, 1.1).bone,
    },
    slots: {
      ...Object.fromEntries(linePieces.map((name) => [name, fade([0, 1], [0.06, 0])])),
      float: fade([0, 0.7], [0.5, 1], [0.8, 1], [ESCAPE_TIME, 0]),
      shade: fade([0, 0.75], [0.5, 0.6], [ESCAPE_TIME, 0]),
      splash: foams(0, 0.7).slot,
      ring: spreads(0.02, 1.1).slot,
    },
  }),
  taotuo: motion(ESCAPE_TIME, 24, escaped, {
    bones: {
      shade: move([0, 0, 0], [ESCAPE_TIME, 210, -24]),
      ring: spreads(0.1, 1).bone,
      splash: foams(0, 0.5).bone,
    },
    slots: {
      shade: fade([0, 0.75], [0.6, 0.6], [ESCAPE_TIME, 0]),
      float: fade([0, 0.6], [0.3, 1]),
      ring: spreads(0.1, 1).slot,
      splash: foams(0, 0.5).slot,
    },
  }),
};

/** An otter lies on a raft and fishes. The origin is the middle of the screen. */
export const angler: Stage = async ({ picture }) => {
  const limb = async (
    slot: string,
    name: Parameters<typeof picture>[0],
    more: Partial<Limb> = {},
  ): Promise<Limb> => ({
    slot,
    bone: slot,
    texture: await picture(name),
    ...more,
  });
  return makeSkeleton({
    bones: [
      { name: 'raft', x: -140, y: -262 },
      { name: 'body', x: SEAT[0], y: SEAT[1] },
      ...linkageBones(HAND),
      { name: 'ring', x: FLOAT_PLACE[0], y: FLOAT_PLACE[1] - 18 },
      { name: 'splash', x: FLOAT_PLACE[0], y: FLOAT_PLACE[1] - 14 },
      { name: 'shade', x: FLOAT_PLACE[0] + 16, y: FLOAT_PLACE[1] - 56 },
      { name: 'mark', x: -216, y: 6 },
    ],
    limbs: await Promise.all([
      limb('shade', 'thing/fish_shade', { isHidden: true }),
      limb('ring', 'thing/wave', { isHidden: true }),
      limb('raft', 'thing/raft'),
      limb('angler', 'thing/angler', { bone: 'body', y: 109, width: 250, height: 250 }),
      ...linePieces.map((name) => limb(name, 'thing/line')),
      limb('rod2', 'thing/rod_tip', { x: 50 }),
      limb('rod1', 'thing/rod_mid', { x: 50 }),
      limb('rod0', 'thing/rod_butt', { x: 54 }),
      limb('float', 'thing/float'),
      limb('splash', 'thing/splash', { isHidden: true, y: 46 }),
      limb('mark', 'icon/red-exclamation-mark', { isHidden: true, width: 76, height: 76 }),
    ]),
    motions,
    other: 'daiji',
    box: [-360, -640, 720, 1280],
  });
};
