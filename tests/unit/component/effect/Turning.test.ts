import { expect, it } from 'vitest';
import { Turning } from '#component/effect/Turning';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';

it('turns its node while it shows', () => {
  const scene = new Node();
  scene.becomeRoot();
  const rays = scene.addChild(new Node());
  rays.addComponent(Turning).speed = -10;
  runFrame(0.5);
  expect(rays.angle).toBe(-5);
  rays.active = false;
  runFrame(0.5);
  expect(rays.angle).toBe(-5);
});
