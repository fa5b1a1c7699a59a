import { expect, it } from 'vitest';
import { Camera } from '#engine/effects/Camera';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

it('returns to its place after any sequence of shakes', () => {
  const scene = new Node();
  scene.becomeRoot();
  const world = scene.addChild(new Node());
  world.y = 30;
  const camera = world.addComponent(Camera);
  camera.shake(1, 20, 4, 2);
  runFrame(0.0625);
  expect(world.y).toBe(50);
  camera.shake(0.4, 10, 2, 1);
  runFrame(0.05);
  expect(world.y).toBe(40);
  runFrame(1);
  expect(world.y).toBe(30);
  camera.shake(1, 20, 4, 2);
  runFrame(0.1);
  camera.enabled = false;
  expect(world.y).toBe(30);
  camera.shake(1, 20, 4, 2);
  runFrame(0.1);
  expect(world.y).toBe(30);
});
