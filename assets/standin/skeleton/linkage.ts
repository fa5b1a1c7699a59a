/** A rod, its line and the float at its end, posed anew for each moment: all three hang together. */
export interface Pose {
  /** Degrees of the rod's three parts, as one sees them. */
  readonly rod: readonly [number, number, number];
  /** Where its hand has gone. */
  readonly hand?: Point;
  /** The middle of the float, and its lean. */
  readonly float: Point;
  readonly lean?: number;
  /** How far the line hangs through. */
  readonly sag?: number;
}

export type Point = readonly [x: number, y: number];

const PARTS = [112, 100, 100] as const;
const PIECES = 5;
/** The line is tied to the float so far above its middle. */
const EYE = 29;
/** Length of the drawing of a piece of line. */
const DRAWN = 100;
/** The ends of the pieces are soft, and lie over each other. */
const OVERLAP = 3;

const radians = (degrees: number) => (degrees * Math.PI) / 180;
const turned = ([x, y]: Point, angle: number, length: number): Point => [
  x + Math.cos(radians(angle)) * length,
  y + Math.sin(radians(angle)) * length,
];

export const tipOf = (hand: Point, rod: Pose['rod']): Point =>
  rod.reduce((place, angle, i) => turned(place, angle, PARTS[i]), hand);

/** Where a float hangs below the tip, swinging by some degrees. */
export const hanging = (tip: Point, length: number, swing: number): Pick<Pose, 'float' | 'lean'> => ({
  float: turned(tip, swing - 90, length + EYE),
  lean: swing,
});

export const linkageBones = (hand: Point) => [
  { name: 'rod0', parent: 'root', x: hand[0], y: hand[1] },
  { name: 'rod1', parent: 'rod0', x: PARTS[0] },
  { name: 'rod2', parent: 'rod1', x: PARTS[1] },
  ...Array.from({ length: PIECES }, (_, i) => ({ name: `line${i}`, parent: 'root' })),
  { name: 'float', parent: 'root' },
  // What is caught hangs here.
  { name: 'hook', parent: 'float', y: -32 },
];

export const linePieces = Array.from({ length: PIECES }, (_, i) => `line${i}`);

type Keys = { time: number; [field: string]: number }[];

/** Timelines that lead the whole through its poses, as many in a second as the motion needs. */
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
  const before = new Map<string, number>();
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
    const eye = turned(float, lean + 90, EYE);
    const at = (part: number): Point => [
      tip[0] + (eye[0] - tip[0]) * part,
      tip[1] + (eye[1] - tip[1]) * part - 4 * sag * part * (1 - part),
    ];
    for (const [piece, name] of linePieces.entries()) {
      const [from, to] = [at(piece / PIECES), at((piece + 1) / PIECES)];
      const [wide, high] = [to[0] - from[0], to[1] - from[1]];
      // A piece looks the same from both ends: it takes the shorter way round.
      let value = (Math.atan2(high, wide) * 180) / Math.PI;
      const last = before.get(name) ?? -60;
      value += Math.round((last - value) / 180) * 180;
      before.set(name, value);
      push(translate, name, { time, x: (from[0] + to[0]) / 2, y: (from[1] + to[1]) / 2 });
      push(rotate, name, { time, value });
      push(scale, name, { time, x: (Math.hypot(wide, high) + OVERLAP) / DRAWN, y: 1 });
    }
  }
  const bones: Record<string, Record<string, Keys>> = {};
  for (const [kind, timelines] of Object.entries({ rotate, translate, scale })) {
    for (const [bone, keys] of Object.entries(timelines)) bones[bone] = { ...bones[bone], [kind]: keys };
  }
  return bones;
}
