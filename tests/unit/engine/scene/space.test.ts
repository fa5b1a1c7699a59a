import { describe, expect, it } from 'vitest';
import type { Point } from '#engine/math/geometry';
import { Node } from '#engine/scene/Node';

interface Placed {
  x?: number;
  y?: number;
  scaleX?: number;
  scaleY?: number;
  angle?: number;
}

/** Nests nodes in one another, the outermost given first. Returns the innermost. */
function nest(...places: Placed[]): Node {
  let node = new Node();
  for (const place of places) node = node.addChild(Object.assign(new Node(), place));
  return node;
}

const near = (point: Point) => ({ x: expect.closeTo(point.x, 6), y: expect.closeTo(point.y, 6) });

describe('world space', () => {
  it.each<[string, Placed[], Point, Point]>([
    [
      'moved',
      [
        { x: 100, y: 50 },
        { x: 10, y: 5 },
      ],
      { x: 1, y: 2 },
      { x: 111, y: 57 },
    ],
    [
      'scaled',
      [
        { x: 100, scaleX: 2, scaleY: 3 },
        { x: 10, y: 10 },
      ],
      { x: 1, y: 1 },
      { x: 122, y: 33 },
    ],
    ['turned to the left', [{ x: 100, angle: 90 }, { x: 10 }], { x: 0, y: 5 }, { x: 95, y: 10 }],
    ['turned more than once', [{ angle: 450 }], { x: 10, y: 0 }, { x: 0, y: 10 }],
    [
      'mirrored',
      [
        { x: 100, scaleX: -1 },
        { x: 10, y: 3 },
      ],
      { x: 5, y: 0 },
      { x: 85, y: 3 },
    ],
    [
      'mirrored, turned and scaled',
      [
        { x: 100, y: 100, scaleX: -2, scaleY: 2 },
        { x: 10, angle: 90 },
      ],
      { x: 5, y: 5 },
      { x: 90, y: 110 },
    ],
  ])('of a node that is %s can be converted in both directions', (_title, places, local, world) => {
    const node = nest(...places);
    expect(node.toWorld(local)).toEqual(near(world));
    expect(node.toLocal(world)).toEqual(near(local));
  });

  it("tells whether a point is inside a node, whatever the node's anchor", () => {
    const node = nest({ x: 100, y: 100 });
    node.setSize(40, 20);
    const inside = (x: number, y: number) => node.holds({ x, y });
    expect([inside(81, 91), inside(119, 109), inside(79, 100)]).toEqual([true, true, false]);
    const child = node.addChild(new Node());
    node.setAnchor(0, 1);
    expect([inside(81, 91), inside(119, 91), inside(101, 101)]).toEqual([false, true, false]);
    expect(child.toWorld()).toEqual({ x: 100, y: 100 });
  });

  it('has no point inside a node with a scale of 0', () => {
    const node = nest({ scaleX: 0 });
    node.setSize(100, 100);
    expect(node.holds({ x: 0, y: 0 })).toBe(false);
  });
});

it('counts `rotation` clockwise, and `angle` counter-clockwise', () => {
  const node = new Node();
  node.rotation = 400;
  expect(node.angle).toBe(-400);
  node.angle += 30;
  expect(node.rotation).toBe(370);
});
