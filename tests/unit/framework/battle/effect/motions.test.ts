import { describe, expect, it } from 'vitest';
import { Node } from '#engine/scene/Node';
import { BezierMotion } from '#framework/battle/effect/BezierMotion';
import { CameraController } from '#framework/battle/effect/CameraController';
import { type Motion, MotionEventTypes, type MotionPoint } from '#framework/battle/effect/Motion';
import { UniformlinearMotion } from '#framework/battle/effect/UniformlinearMotion';
import { EaseType } from '#runtime/EaseType';

/** Runs a motion. Returns its positions on the way and at its end. */
function follow(motion: Motion, steps: number, dt: number) {
  const path: number[][] = [];
  const ends: number[][] = [];
  const note =
    (list: number[][]) =>
    (_: unknown, [, at]: unknown[]) => {
      const { x, y } = at as MotionPoint;
      list.push([Math.round(x), Math.round(y)]);
    };
  motion.addListener(MotionEventTypes.Update, note(path));
  motion.addListener(MotionEventTypes.Complete, note(ends));
  for (let i = 0; i < steps; i++) motion.onUpdate(dt);
  return { path, ends };
}

describe('motions', () => {
  it('go in a straight line and arrive once', () => {
    const motion = new UniformlinearMotion();
    motion.init(1, { x: 0, y: 0 }, { x: 100, y: 0 }, 100);
    expect(follow(motion, 6, 0.25)).toEqual({
      path: [
        [25, 0],
        [50, 0],
        [75, 0],
      ],
      ends: [[100, 0]],
    });
  });

  it('bend towards a control point', () => {
    const motion = new BezierMotion();
    motion.init(1, { x: 0, y: 0 }, { x: 100, y: 0 }, { x: 50, y: 100 }, 50, EaseType.Linear);
    const { path, ends } = follow(motion, 200, 0.05);
    expect(Math.max(...path.map(([, y]) => y))).toBe(50);
    expect(ends).toEqual([[100, 0]]);
  });

  it('without a speed arrive at once', () => {
    const motion = new UniformlinearMotion();
    motion.init(1, { x: 0, y: 0 }, { x: 100, y: 0 }, 0);
    expect(follow(motion, 1, 0.01)).toEqual({ path: [], ends: [[100, 0]] });
  });
});

it("shakes with the given duration and height, and a weaker shake doesn't replace a stronger one", () => {
  const node = new Node();
  const camera = node.addComponent(CameraController);
  const heights: number[] = [];
  camera.shakeCamera(0.3, 12, 3, 1.5);
  for (let i = 0; i < 40; i++) {
    if (i === 2) camera.shakeCamera(5, 2, 3, 1);
    camera.update(0.01);
    heights.push(Math.abs(node.y));
  }
  expect(Math.round(Math.max(...heights))).toBe(11);
  expect(heights.findLastIndex((height) => height > 0)).toBe(28);
  expect(heights[39]).toBe(0);
});
