import { beforeEach, describe, expect, it } from 'vitest';
import type { SkeletonAsset } from '#engine/assets/SkeletonAsset';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { sampleSkeleton } from './sampleSkeleton';

const asset = { data: sampleSkeleton() } as SkeletonAsset;
const scene = new Node('scene');
scene.becomeRoot();

let skeleton: Skeleton;
let endedAnimations: string[];

beforeEach(() => {
  scene.destroyAllChildren();
  const node = new Node('figure');
  scene.addChild(node);
  skeleton = node.addComponent(Skeleton, { skeletonData: asset });
  endedAnimations = [];
  skeleton.setCompleteListener((entry) => endedAnimations.push(entry.animation?.name ?? ''));
});

function run(seconds: number): void {
  for (let i = 0; i < Math.round(seconds * 100); i++) runFrame(0.01);
}

describe('the end of an animation', () => {
  it.each<[string, boolean, number, number]>([
    ['step', false, 2, 1],
    ['step', true, 2.1, 4],
    // Screens unlock when an animation ends, so one that is missing ends too.
    ['nowhere', false, 2, 1],
    ['nowhere', true, 1, 3],
  ])('of "%s" (loop: %s) in %s s is reported %s times', (name, loop, seconds, times) => {
    skeleton.setAnimation(0, name, loop);
    expect(endedAnimations).toEqual([]);
    run(seconds);
    expect(endedAnimations).toEqual(new Array(times).fill(name));
  });

  it('is reported without a skeleton, too', () => {
    skeleton.skeletonData = undefined;
    skeleton.setAnimation(0, 'step');
    run(1);
    expect(endedAnimations).toEqual(['step']);
  });

  it('follows the time scale and waits while paused', () => {
    skeleton.timeScale = 3;
    skeleton.setAnimation(0, 'step');
    skeleton.setAnimation(1, 'nowhere');
    skeleton.paused = true;
    run(1);
    expect(endedAnimations).toEqual([]);
    skeleton.paused = false;
    run(0.2);
    expect(endedAnimations).toEqual(['nowhere', 'step']);
  });

  it("isn't reported if another animation has replaced it", () => {
    skeleton.setMix('step', 'sway', 0.3);
    skeleton.setAnimation(0, 'step');
    run(0.4);
    skeleton.setAnimation(0, 'sway');
    run(0.5);
    skeleton.setAnimation(0, 'nowhere');
    skeleton.setAnimation(0, 'step');
    run(1);
    expect(endedAnimations).toEqual(['step']);
  });

  it('may be answered by replacing or destroying the skeleton', () => {
    const after: string[] = [];
    skeleton.setCompleteListener(() => {
      skeleton.setCompleteListener(() => {
        after.push('second');
        skeleton.node.destroy();
      });
      skeleton.skeletonData = undefined;
      skeleton.skeletonData = asset;
      skeleton.setAnimation(0, 'step', true);
    });
    skeleton.setAnimation(0, 'sway', true);
    run(4);
    expect(after).toEqual(['second']);
    expect(frame.skeletons.size).toBe(0);
  });
});

it('reports events with their text, and can loop a part of an animation', () => {
  const seen: unknown[] = [];
  skeleton.setEventListener((entry, event) =>
    seen.push([entry.animation?.name, event.data.name, event.stringValue]),
  );
  const entry = skeleton.setAnimation(0, 'step', true)!;
  run(0.3);
  expect(seen).toEqual([['step', 'foot', 'left']]);
  entry.animationStart = 0.4;
  run(1);
  expect(seen).toHaveLength(1);
});

it('gives its node the size of the drawing, with the anchor at its origin', () => {
  const { width, height, anchorX, anchorY } = skeleton.node;
  expect([width, height, anchorX, anchorY]).toEqual([100, 200, 0.5, 0]);
});

it('lets nodes follow a bone', () => {
  const [hand] = skeleton.attachUtil.generateAttachedNodes('top');
  expect(skeleton.attachUtil.generateAttachedNodes('top')[0]).toBe(hand);
  expect(skeleton.attachUtil.generateAttachedNodes('nowhere')).toEqual([]);
  skeleton.setAnimation(0, 'sway');
  run(0.5);
  // The body has turned a quarter to the left, so its top points there.
  expect([hand.x, hand.y, hand.angle, hand.scaleX, hand.scaleY].map(Math.round)).toEqual([-70, 60, 90, 1, 1]);
  skeleton.findBone('top')!.active = false;
  run(0.01);
  expect(hand.drawn).toBe(false);
});

it('requests no redraw once its animation has ended', () => {
  skeleton.setAnimation(0, 'step');
  run(0.6);
  frame.dirty = false;
  run(0.5);
  expect(frame.dirty).toBe(false);
  skeleton.setAnimation(0, 'step');
  run(0.1);
  expect(frame.dirty).toBe(true);
});
