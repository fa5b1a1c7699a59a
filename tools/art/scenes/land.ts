/*
 * Builds the SVG text for pieces of scenery such as hills, clouds and trees. `ridge` and `scatter`
 * take lists of points and repeat them one picture width further on or back, so that the left and
 * right edges join. The other functions draw one thing at a given spot, and scenes call most of
 * them from the callback of `scatter`. Later shapes cover earlier ones, so the order of the joined
 * strings matters.
 */
import { disc, line, path } from '../svg';

export type Point = readonly [x: number, y: number];

/** Fills the area below a smooth line through the points. The line ends as it begins, so copies of the picture join. */
export function ridge(points: readonly Point[], width: number, bottom: number, paint: string): string {
  // The points must go from left to right within one width, as the curve runs through them in
  // order.
  const count = points.length;
  // Continues the list beyond both ends. With five points and a width of 1280, index -1 gives the
  // last point moved 1280 to the left, and index 5 gives the first one moved 1280 to the right.
  const at = (i: number): Point => {
    const lap = Math.floor(i / count);
    const [x, y] = points[i - lap * count];
    return [x + lap * width, y];
  };
  const number = (value: number) => value.toFixed(1);
  let d = `M${at(-1)[0]} ${bottom} V${at(-1)[1]}`;
  // Starts one point before the list and ends two after its last, so the curve covers the whole
  // width and has the same slope at both edges.
  for (let i = -1; i < count + 1; i++) {
    const [a, b, c, e] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
    // Handles of a Catmull-Rom spline: the slope at a point follows from its two neighbours, and a
    // sixth of their distance makes the Bézier curve pass through without a kink.
    const near = [b[0] + (c[0] - a[0]) / 6, b[1] + (c[1] - a[1]) / 6];
    const far = [c[0] - (e[0] - b[0]) / 6, c[1] - (e[1] - b[1]) / 6];
    d += ` C${[...near, ...far, ...c].map(number).join(' ')}`;
  }
  return path(`${d} V${bottom} Z`, paint);
}

/** Draws a thing at several places. Near the right edge it is drawn at the left, too, so copies of the picture join. */
export function scatter(
  places: readonly Point[],
  width: number,
  draw: (x: number, y: number, i: number) => string,
): string {
  // At a width of 1280, a thing at 1180 is drawn again at -100. Both copies get the same `i`, so
  // sizes and colours that callers choose by it agree.
  return places
    .flatMap(([x, y], i) => (x > width - 160 ? [draw(x, y, i), draw(x - width, y, i)] : [draw(x, y, i)]))
    .join('');
}

export function cloud(x: number, y: number, size: number, color: string, strength: number): string {
  const puff = (dx: number, dy: number, r: number) => disc(x + dx * size, y + dy * size, r * size, color);
  // A flat base, 120 units wide, under three puffs. `color` goes straight into `fill`, so it must
  // be a plain colour.
  const base = `<rect x="${x - 60 * size}" y="${y - 8 * size}" width="${120 * size}" height="${26 * size}" rx="${13 * size}" fill="${color}"/>`;
  // The opacity belongs to the group. On the single shapes, their overlaps would show as denser
  // spots.
  return `<g opacity="${strength}">${base}${puff(-24, -8, 22)}${puff(10, -16, 28)}${puff(38, -2, 16)}</g>`;
}

/** A table mountain, with its shadow on the right and two layers of stone. */
export function mesa(x: number, y: number, size: number, [light, deep]: readonly [string, string]): string {
  const block = (left: number, right: number, paint: string) => {
    // `y` is the foot, and the top lies 300 units above it. Each side leans out by 14 units on its
    // way down.
    const [top, foot, round] = [y - 300 * size, y, 22 * size];
    const [a, b] = [x + left * size, x + right * size];
    return path(
      `M${a - 14 * size} ${foot} L${a} ${top + round} Q${a} ${top} ${a + round} ${top} H${b - round} Q${b} ${top} ${b} ${top + round} L${b + 14 * size} ${foot} Z`,
      paint,
    );
  };
  const layer = (dy: number, from: number, to: number) =>
    `<rect x="${x + from * size}" y="${y - dy * size}" width="${(to - from) * size}" height="${7 * size}" rx="${3.5 * size}" fill="${deep}" fill-opacity="0.4"/>`;
  // The dark block spans the full width. The light one ends at 38 instead of 85, which leaves a
  // dark strip of 47 units on the right.
  return block(-85, 85, deep) + block(-85, 38, light) + layer(200, -80, -6) + layer(105, -62, 30);
}

export function tree(
  x: number,
  y: number,
  size: number,
  leaves: readonly [string, string],
  trunk = '#9a6b42',
): string {
  // Offsets count from the foot of the trunk, so a larger `size` makes the tree grow upwards from
  // its place.
  const at = (dx: number, dy: number, r: number, color: string) =>
    disc(x + dx * size, y + dy * size, r * size, color);
  // The two darker discs come before the light ones, which leaves them visible only at the sides.
  // The trunk reaches 2 units below `y`, so it doesn't hover over the ground.
  return (
    `<rect x="${x - 5 * size}" y="${y - 34 * size}" width="${10 * size}" height="${36 * size}" rx="${4 * size}" fill="${trunk}"/>` +
    at(-17, -48, 21, leaves[1]) +
    at(17, -46, 20, leaves[1]) +
    at(0, -64, 25, leaves[0]) +
    at(-12, -50, 15, leaves[0]) +
    at(13, -50, 13, leaves[0])
  );
}

export function fir(
  x: number,
  y: number,
  size: number,
  leaves: readonly [string, string],
  trunk = '#8b6547',
): string {
  // A triangle whose lower edge sags a little. `top` counts up from the foot, and `height` down
  // from the tip.
  const tier = (top: number, half: number, height: number, color: string) =>
    path(
      `M${x} ${y - top * size} L${x + half * size} ${y - (top - height) * size} Q${x} ${y - (top - height - 7) * size} ${x - half * size} ${y - (top - height) * size} Z`,
      color,
    );
  // From the bottom up, as each tier hides the tip of the one below: the second ends at 38, under
  // the first one's tip at 62. Parameters match those of `tree`, so `landscape` can swap the two.
  return (
    `<rect x="${x - 5 * size}" y="${y - 18 * size}" width="${10 * size}" height="${20 * size}" fill="${trunk}"/>` +
    tier(62, 30, 48, leaves[1]) +
    tier(80, 25, 42, leaves[0]) +
    tier(96, 18, 34, leaves[1])
  );
}

/** A palm that leans to one side, with leaves that hang. */
export function palm(x: number, y: number, size: number): string {
  const [trunk, light, deep] = ['#b07a4a', '#52b36a', '#3c9458'];
  // An odd `x` leans to the left, an even one to the right. An even picture width keeps this the
  // same for the second copy from `scatter`.
  const lean = Math.round(x) % 2 ? -1 : 1;
  const [top, high] = [x + lean * 16 * size, y - 96 * size];
  const leaf = (dx: number, dy: number, color: string) => {
    const [endX, endY] = [top + dx * size, high + dy * size];
    // The middle of a leaf is lifted above the straight line to its end, so the leaf rises first
    // and then droops.
    const [midX, midY] = [top + dx * 0.5 * size, high + (dy - 26) * size * 0.72];
    return path(
      `M${top} ${high} Q${midX} ${midY - 9 * size} ${endX} ${endY} Q${midX} ${midY + 12 * size} ${top} ${high} Z`,
      color,
    );
  };
  return (
    path(`M${x} ${y} Q${x - lean * 4 * size} ${y - 54 * size} ${top} ${high}`, line(trunk, 7 * size)) +
    [[-52, 20, deep], [50, 24, deep], [-44, -10, light], [46, -8, light], [-20, 38, deep], [24, 40, light], [4, -30, light]] // biome-ignore format: leaves
      .map(([dx, dy, color]) => leaf(dx as number, dy as number, color as string))
      .join('') +
    disc(top - 4 * size, high + 6 * size, 5 * size, '#8a5a32') +
    disc(top + 6 * size, high + 7 * size, 5 * size, '#9a683c')
  );
}

/** Three blades of grass. */
export function tuft(x: number, y: number, color: string): string {
  return path(
    `M${x - 12} ${y} q3 -12 -4 -18 q10 4 10 18 z M${x - 5} ${y} q0 -18 5 -26 q6 10 3 26 z M${x + 4} ${y} q2 -12 11 -17 q-5 8 -3 17 z`,
    color,
  );
}

export function flower(x: number, y: number, color: string): string {
  // Five petals, as 1.257 is about a fifth of a full turn in radians. They leave a small hole in
  // the middle, which the yellow disc fills.
  const leaves = [0, 1, 2, 3, 4].map((i) =>
    disc(x + 5.5 * Math.cos(i * 1.257), y + 5.5 * Math.sin(i * 1.257), 4.4, color),
  );
  return leaves.join('') + disc(x, y, 3.4, '#ffcf45');
}
