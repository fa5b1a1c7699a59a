/** Pose of a rod, its line and the float at the line's end, at one moment. */
export interface Pose {
  /** Angles of the rod's three parts on the screen, in degrees. */
  readonly rod: readonly [number, number, number];
  /** Offset of the hand that holds the rod. */
  readonly hand?: Point;
  /** Centre of the float. */
  readonly float: Point;
  /** Degrees by which the float leans. */
  readonly lean?: number;
  /** Distance by which the line sags at its middle. */
  readonly sag?: number;
}

export type Point = readonly [x: number, y: number];

/** Lengths of the rod's three parts. */
const ROD_LENGTHS = [112, 100, 100] as const;
/** Number of straight pieces that make up the line. */
const PIECE_COUNT = 5;
/** Distance from the float's centre up to the eye where the line is tied. */
const EYE_HEIGHT = 29;
/** Length of the drawing of a piece of line. */
const DRAWING_LENGTH = 100;
/** Overlap of the pieces, as their ends are soft. */
const OVERLAP = 3;

const radians = (degrees: number) => (degrees * Math.PI) / 180;
const pointAt = ([x, y]: Point, angle: number, length: number): Point => [
  x + Math.cos(radians(angle)) * length,
  y + Math.sin(radians(angle)) * length,
];

export const tipOf = (hand: Point, rod: Pose['rod']): Point =>
  rod.reduce((place, angle, i) => pointAt(place, angle, ROD_LENGTHS[i]), hand);

/** Where a float hangs below the tip, swinging by some degrees. */
export const hanging = (tip: Point, length: number, swing: number): Pick<Pose, 'float' | 'lean'> => ({
  float: pointAt(tip, swing - 90, length + EYE_HEIGHT),
  lean: swing,
});

export const linkageBones = (hand: Point) => [
  { name: 'rod0', x: hand[0], y: hand[1] },
  { name: 'rod1', parent: 'rod0', x: ROD_LENGTHS[0] },
  { name: 'rod2', parent: 'rod1', x: ROD_LENGTHS[1] },
  ...Array.from({ length: PIECE_COUNT }, (_, i) => ({ name: `line${i}` })),
  { name: 'float' },
  // The catch hangs here.
  { name: 'hook', parent: 'float', y: -32 },
];

export const linePieces = Array.from({ length: PIECE_COUNT }, (_, i) => `line${i}`);

type Keys = { time: number; [field: string]: number }[];

/** Timelines that move the rod, the line and the float through their poses, with `perSecond` keys a second. */
export function linkageMotion(
  hand: Point,
  seconds: number,
  perSecond: number,
  poseAt: (time: number) => Pose,
): Record<string, Record<string, Keys>> {
  const rotate: Record<string, Keys> = {};
  const translate: Record<string, Keys> = {};
  const scale: Record<string, Keys> = {};
  const push = (into: Record<string, Keys>, bone: string, key: Keys[number]) => {
    into[bone] ??= [];
    into[bone].push(key);
  };
  const previousAngles = new Map<string, number>();
  const count = Math.ceil(seconds * perSecond);
  for (let i = 0; i <= count; i++) {
    const time = (i / count) * seconds;
    const { rod, float, lean = 0, sag = 0, hand: [dx, dy] = [0, 0] } = poseAt(time);
    push(translate, 'rod0', { time, x: dx, y: dy });
    for (const [part, angle] of rod.entries()) {
      push(rotate, `rod${part}`, { time, value: angle - (part ? rod[part - 1] : 0) });
    }
    push(translate, 'float', { time, x: float[0], y: float[1] });
    push(rotate, 'float', { time, value: lean });
    const tip = tipOf([hand[0] + dx, hand[1] + dy], rod);
    const eye = pointAt(float, lean + 90, EYE_HEIGHT);
    const at = (part: number): Point => [
      tip[0] + (eye[0] - tip[0]) * part,
      tip[1] + (eye[1] - tip[1]) * part - 4 * sag * part * (1 - part),
    ];
    for (const [piece, name] of linePieces.entries()) {
      const [from, to] = [at(piece / PIECE_COUNT), at((piece + 1) / PIECE_COUNT)];
      const [wide, high] = [to[0] - from[0], to[1] - from[1]];
      // A piece looks the same after half a turn, so the angle closest to the previous one is taken.
      let value = (Math.atan2(high, wide) * 180) / Math.PI;
      const last = previousAngles.get(name) ?? -60;
      value += Math.round((last - value) / 180) * 180;
      previousAngles.set(name, value);
      push(translate, name, { time, x: (from[0] + to[0]) / 2, y: (from[1] + to[1]) / 2 });
      push(rotate, name, { time, value });
      push(scale, name, { time, x: (Math.hypot(wide, high) + OVERLAP) / DRAWING_LENGTH, y: 1 });
    }
  }
  const bones: Record<string, Record<string, Keys>> = {};
  for (const [kind, timelines] of Object.entries({ rotate, translate, scale })) {
    for (const [bone, keys] of Object.entries(timelines)) bones[bone] = { ...bones[bone], [kind]: keys };
  }
  return bones;
}
