import { Texture } from 'pixi.js';
import { beforeEach, expect, it } from 'vitest';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
import { ParticlePlayer } from '#engine/effects/ParticlePlayer';
import { FillType, Sprite, SpriteType } from '#engine/render/Sprite';
import type { Component } from '#engine/scene/Component';
import { frame, runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Skeleton } from '#engine/skeleton/Skeleton';
import { sampleSkeleton } from '../skeleton/sampleSkeleton';

const scene = new Node('scene');
scene.becomeRoot();
const spriteFrame = new SpriteFrame(Texture.WHITE);

function show<T extends Component>(type: new () => T, settings: Partial<T> = {}): T {
  const node = scene.addChild(new Node());
  node.setSize(10, 10);
  node.addChild(new Node());
  return node.addComponent(type, settings as never);
}

beforeEach(() => scene.destroyAllChildren());

const filled = () => show(Sprite, { type: SpriteType.Filled, spriteFrame });
const still = () => show(Skeleton, { skeletonData: { data: sampleSkeleton() } as never, paused: true });

// Nothing is drawn anew unless something says that it looks different.
it.each<[string, () => Component, (component: never) => void]>([
  ['the filled part of a picture', filled, (sprite: Sprite) => Object.assign(sprite, { fillRange: 0.5 })],
  ['the way it is filled', filled, (sprite: Sprite) => Object.assign(sprite, { fillType: FillType.Radial })],
  ['the last of a picture', filled, (sprite: Sprite) => sprite.destroy()],
  ['a still skeleton that goes', still, (it: Skeleton) => Object.assign(it, { enabled: false })],
  [
    'a still skeleton that comes',
    () => Object.assign(still(), { enabled: false }),
    (it: Skeleton) => Object.assign(it, { enabled: true }),
  ],
  [
    'particles that are switched off',
    () => show(ParticlePlayer),
    (it: ParticlePlayer) => Object.assign(it, { enabled: false }),
  ],
])('%s asks for a new picture', (_, make, change) => {
  const component = make();
  runFrame(0);
  runFrame(0);
  frame.dirty = false;
  change(component as never);
  expect(frame.dirty).toBe(true);
});

it('what is covered asks for no new picture until it shows again', () => {
  const screen = scene.addChild(new Node());
  const news = new Node();
  screen.drawn = false;
  screen.addChild(new Node()).addChild(news);
  frame.dirty = false;
  news.x = 5;
  news.active = false;
  news.active = true;
  expect(frame.dirty).toBe(false);
  screen.drawn = true;
  expect(frame.dirty).toBe(true);
  frame.dirty = false;
  news.x = 6;
  expect(frame.dirty).toBe(true);
});
