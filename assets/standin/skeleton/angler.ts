import { type Moment, move, fade as plainFade, stretch, turn } from './keys';
import { hanging, linePieces, linkageBones, linkageMotion, type Point, type Pose, tipOf } from './linkage';
import { type Limb, type Motion, makeSkeleton } from './makeSkeleton';
import type { Stage } from './staged';

/** From the middle of the screen. */
const HAND: Point = [-162, -170];
/** Where the float lies on the water. */
const AFLOAT: Point = [186, -84];
/** He sits on it. */
const SEAT: Point = [-154, -245];

const RESTING: Pose['rod'] = [38, 35, 32];
const RAISED: Pose['rod'] = [55, 53, 51];
/** The line's length while the float hangs from the tip. */
const SHORT = 54;

/** Nobody sees so little. A part that is wholly gone would be taken out of the picture, which then is listed anew. */
const FAINT = 0.004;
const fade = (...moments: readonly (readonly [time: number, alpha: number])[]) =>
  plainFade(...moments.map(([time, alpha]): Moment => [time, Math.max(alpha, FAINT)]));
const gone = fade([0, 0]);

const wave = (time: number, seconds: number) => Math.sin((time / seconds) * 2 * Math.PI);
/** From 0 to 1 between two moments, softly. */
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
const bent = (base: number, by: number): Pose['rod'] => [base, base - by * 0.45, base - by];
const on = ([x, y]: Point, dx: number, dy: number): Point => [x + dx, y + dy];

/** The float hangs in the air and swings, with or without somebody on it. */
const hung = (rod: Pose['rod'], swing: number): Pose => ({ rod, ...hanging(tipOf(HAND, rod), SHORT, swing) });
const resting = (time: number): Pose =>
  hung(mix(RAISED, [57, 55, 53], wave(time, 4.8) / 2 + 0.5), 5 * wave(time, 2.4));
const waiting = (time: number): Pose => ({
  rod: RESTING,
  float: on(AFLOAT, 0, 4 * wave(time, 2.4)),
  lean: 3 * wave(time, 4.8),
  sag: 26,
});

const [BACK, FORTH, FREE, LANDED, CAST] = [0.34, 0.52, 0.43, 0.92, 1.2];

const swung = (time: number): Pose['rod'] => {
  if (time < BACK) {
    const part = ease(time, 0, BACK);
    const lag = 26 * Math.sin(part * Math.PI);
    return mix(RAISED, [112, 112 - lag * 0.5, 112 - lag], part);
  }
  if (time < FORTH) {
    const part = ease(time, BACK, FORTH);
    const lag = 46 * Math.sin(part * Math.PI);
    const base = between(112, 26, part);
    return [base, base + lag * 0.5, base + lag];
  }
  return mix([26, 20, 14], RESTING, ease(time, FORTH, CAST));
};

/** The rod goes back and forth, and the float flies in a high arc. */
const thrown = (time: number): Pose => {
  const rod = swung(time);
  if (time < FREE)
    return { rod, ...hanging(tipOf(HAND, rod), SHORT, 44 * Math.sin((time / FREE) * Math.PI * 1.5)) };
  const from = hanging(tipOf(HAND, swung(FREE)), SHORT, -44).float;
  const part = Math.min(1, (time - FREE) / (LANDED - FREE));
  const high = 4 * 170 * part * (1 - part);
  // It dips where it lands.
  const dip = -14 * Math.sin(Math.PI * Math.max(0, (time - LANDED) / (CAST - LANDED)));
  return {
    rod,
    float: [between(from[0], AFLOAT[0], part), between(from[1], AFLOAT[1], part) + high + dip],
    lean: between(-70, 0, ease(part, 0.1, 1)),
    sag: 26 * ease(time, 0.7, CAST),
  };
};

const [BITE, TUG] = [0.5, 1.6];
const JUMP = 20;
const jumping = (time: number) => JUMP * Math.sin(Math.PI * Math.min(1, time / 0.36));

/** It pulls to and fro. */
const tugged = (time: number): Pose => ({
  rod: bent(37 + 2 * wave(time, TUG / 2), 36 + 5 * wave(time, TUG)),
  float: on(AFLOAT, 34 * wave(time, TUG), -20 + 4 * wave(time, TUG / 2)),
  lean: 16 * wave(time + 0.2, TUG),
});

const bitten = (time: number): Pose => {
  const part = ease(time, 0, 0.12);
  const goal = tugged(0);
  const late = ease(time, 0.12, BITE);
  return {
    rod: mix(RESTING, goal.rod, ease(time, 0.04, 0.22)),
    hand: [0, jumping(time)],
    float: on(AFLOAT, 0, -26 * part + 6 * late),
    lean: between(0, goal.lean ?? 0, late),
    sag: 26 * (1 - part),
  };
};

const LEAP = 0.9;

/** Up it comes, past the tip, and then it hangs there. */
const landed = (time: number): Pose => {
  const rod = mix(tugged(0).rod, resting(0).rod, ease(time, 0.05, 0.5));
  const goal = hanging(tipOf(HAND, rod), SHORT, 16 * Math.exp(-3 * time) * Math.cos(time * 9));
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

const LOST = 1.2;

/** The rod springs up, with nothing on it. */
const broken = (time: number): Pose => {
  const shaken = Math.exp(-4 * time) * Math.cos(time * 16);
  const part = ease(time, 0, 0.14);
  const rod = mix(tugged(0).rod, [66 + 14 * shaken, 65 + 26 * shaken, 64 + 38 * shaken], part);
  return {
    rod,
    float: on(AFLOAT, 74 * ease(time, 0, LOST), -20 + 26 * ease(time, 0, 0.5)),
    lean: between(tugged(0).lean ?? 0, 20, ease(time, 0, 0.6)),
  };
};

/** The float comes up again, as if nothing had been. */
const escaped = (time: number): Pose => {
  const part = ease(time, 0, 0.4);
  const from = tugged(0);
  const bob = 12 * Math.exp(-3 * time) * Math.sin(time * 12);
  return {
    rod: mix(from.rod, RESTING, ease(time, 0, 0.5)),
    float: on(AFLOAT, 0, -20 * (1 - part) + bob),
    lean: (from.lean ?? 0) * (1 - part),
    sag: 26 * part,
  };
};

/** He breathes once in 2.4 seconds; in less he holds his breath. */
const breathing = (seconds: number) =>
  stretch(
    ...Array.from(
      { length: 2 * Math.floor(seconds / 2.4) + 1 },
      (_, i): Moment => (i % 2 ? [i * 1.2, 0.988, 1.022] : [i * 1.2, 1, 1]),
    ),
  );
/** A ring on the water spreads and is gone. */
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
  ring: spreads(LANDED - 0.02, CAST - LANDED + 0.02),
  splash: foams(LANDED - 0.04, 0.5, CAST - LANDED + 0.04),
};
const afloat = fade([0, 1]);
const sunk = fade([0, 0.6]);

/** All that each motion says: whatever it leaves out is as at rest. */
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
  ...move([0, 0, 0], [0.16, 0, JUMP], [0.36, 0, 0], [BITE, 0, 0]),
  ...stretch([0, 1, 1], [0.1, 0.96, 1.05], [0.36, 1.05, 0.95], [BITE, 1, 1]),
};
const leansBack = turn([0, 0], [0.4, 2], [0.8, 0], [1.2, 2], [TUG, 0]);
/** It swims where the float goes, always the same: nobody can tell who it is. */
const shadeSwims = {
  ...move(
    ...[0, 0.2, 0.4, 0.6, 0.8, 1, 1.2, 1.4, 1.6].map(
      (time): Moment => [time, 34 * wave(time, TUG), 3 * wave(time, TUG / 2)],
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
    [TUG, 1, 1],
  ),
};

const motions: Readonly<Record<string, Motion>> = {
  daiji: motion(4.8, 10, resting),
  paogan: motion(CAST, 40, thrown, {
    bones: {
      body: turn([0, 0], [BACK, 5], [FORTH, -4], [0.8, 0], [CAST, 0]),
      ring: landing.ring.bone,
      splash: landing.splash.bone,
    },
    slots: { ring: landing.ring.slot, splash: landing.splash.slot },
  }),
  dengdai: motion(4.8, 10, waiting, {
    bones: { ring: stretch([0, 0.4, 0.4], [2.39, 1.3, 1.3], [2.4, 0.4, 0.4], [4.8, 1.3, 1.3]) },
    slots: { ring: fade([0, 0], [0.2, 0.9], [2.39, 0], [2.4, 0], [2.6, 0.9], [4.8, 0]) },
  }),
  zhongyu1: motion(BITE, 40, bitten, {
    bones: {
      body: excited,
      mark: stretch([0, 0.2, 0.2], [0.1, 1.25, 1.25], [0.18, 1, 1], [BITE, 1, 1]),
      splash: foams(0.02, 0.62, 0.46).bone,
      ring: spreads(0.02, 0.48).bone,
    },
    slots: {
      mark: fade([0, 0], [0.06, 1], [0.42, 1], [BITE, 0]),
      splash: foams(0.02, 0.62, 0.46).slot,
      ring: spreads(0.02, 0.48).slot,
      shade: fade([0, 0], [0.14, 0], [BITE, 0.75]),
      float: fade([0, 1], [0.12, 0.6], [BITE, 0.6]),
    },
  }),
  zhongyu2: motion(TUG, 15, tugged, {
    bones: {
      body: leansBack,
      shade: shadeSwims,
      splash: {
        ...move([0, 0, -6], [0.4, 34, -6], [0.8, 0, -6], [1.2, -34, -6], [TUG, 0, -6]),
        ...stretch([0, 0.4, 0.3], [0.4, 0.56, 0.46], [0.8, 0.4, 0.3], [1.2, 0.56, 0.46], [TUG, 0.4, 0.3]),
      },
      ring: stretch([0, 0.5, 0.5], [0.79, 1.2, 1.2], [0.8, 0.5, 0.5], [TUG, 1.2, 1.2]),
    },
    slots: {
      float: sunk,
      shade: fade([0, 0.75]),
      splash: fade([0, 0.25], [0.4, 0.8], [0.8, 0.25], [1.2, 0.8], [TUG, 0.25]),
      ring: fade([0, 0], [0.1, 0.8], [0.79, 0], [0.8, 0], [0.9, 0.8], [TUG, 0]),
    },
  }),
  shanggou1: motion(LEAP, 40, landed, {
    bones: {
      body: {
        ...move([0, 0, 0], [0.3, 0, 0], [0.5, 0, 26], [0.7, 0, 0], [LEAP, 0, 0]),
        ...turn([0, 0], [0.2, 7], [0.6, 0], [LEAP, 0]),
      },
      // Whoever it is comes out of the foam.
      hook: stretch([0, 0.1, 0.1], [0.05, 0.3, 0.3], [0.2, 1, 1], [LEAP, 1, 1]),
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
  duanxian: motion(LOST, 30, broken, {
    bones: {
      body: { ...turn([0, 0], [0.14, 13], [0.4, 8], [0.7, 0], [LOST, 0]) },
      shade: move([0, 0, 0], [LOST, 190, -30]),
      splash: foams(0, 0.7).bone,
      ring: spreads(0.02, 1.1).bone,
    },
    slots: {
      ...Object.fromEntries(linePieces.map((name) => [name, fade([0, 1], [0.06, 0])])),
      float: fade([0, 0.7], [0.5, 1], [0.8, 1], [LOST, 0]),
      shade: fade([0, 0.75], [0.5, 0.6], [LOST, 0]),
      splash: foams(0, 0.7).slot,
      ring: spreads(0.02, 1.1).slot,
    },
  }),
  taotuo: motion(LOST, 24, escaped, {
    bones: {
      shade: move([0, 0, 0], [LOST, 210, -24]),
      ring: spreads(0.1, 1).bone,
      splash: foams(0, 0.5).bone,
    },
    slots: {
      shade: fade([0, 0.75], [0.6, 0.6], [LOST, 0]),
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
      { name: 'root' },
      { name: 'raft', parent: 'root', x: -140, y: -262 },
      { name: 'body', parent: 'root', x: SEAT[0], y: SEAT[1] },
      ...linkageBones(HAND),
      { name: 'ring', parent: 'root', x: AFLOAT[0], y: AFLOAT[1] - 18 },
      { name: 'splash', parent: 'root', x: AFLOAT[0], y: AFLOAT[1] - 14 },
      { name: 'shade', parent: 'root', x: AFLOAT[0] + 16, y: AFLOAT[1] - 56 },
      { name: 'mark', parent: 'root', x: -216, y: 6 },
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
