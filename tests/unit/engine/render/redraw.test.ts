import { Texture } from 'pixi.js';
import { beforeEach, expect, it } from 'vitest';
import { SpriteFrame } from '#engine/assets/SpriteFrame';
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

const filledSprite = () => show(Sprite, { type: SpriteType.Filled, spriteFrame });
const pausedSkeleton = () =>
  show(Skeleton, { skeletonData: { data: sampleSkeleton() } as never, paused: true });

// The engine redraws the scene only if a component has marked it as changed.
it.each<[string, () => Component, (component: never) => void]>([
  [
    'a changed part of a filled picture',
    filledSprite,
    (sprite: Sprite) => Object.assign(sprite, { fillRange: 0.5 }),
  ],
  [
    'a changed type of filling',
    filledSprite,
    (sprite: Sprite) => Object.assign(sprite, { fillType: FillType.Radial }),
  ],
  ['a destroyed picture', filledSprite, (sprite: Sprite) => sprite.destroy()],
  [
    'a paused skeleton that is switched off',
    pausedSkeleton,
    (it: Skeleton) => Object.assign(it, { enabled: false }),
  ],
  [
    'a paused skeleton that is switched on',
    () => Object.assign(pausedSkeleton(), { enabled: false }),
    (it: Skeleton) => Object.assign(it, { enabled: true }),
  ],
])('%s requests a redraw', (_, make, change) => {
  const component = make();
  runFrame(0);
  runFrame(0);
  frame.dirty = false;
  change(component as never);
  expect(frame.dirty).toBe(true);
});

it('changes on a covered screen request no redraw until it is visible again', () => {
  const screen = scene.addChild(new Node());
  const child = new Node();
  screen.drawn = false;
  screen.addChild(new Node()).addChild(child);
  frame.dirty = false;
  child.x = 5;
  child.active = false;
  child.active = true;
  expect(frame.dirty).toBe(false);
  screen.drawn = true;
  expect(frame.dirty).toBe(true);
  frame.dirty = false;
  child.x = 6;
  expect(frame.dirty).toBe(true);
});

it('a node takes its picture’s size only until something else resizes it, also if it is hidden and shown again', () => {
  const node = scene.addChild(new Node());
  node.addComponent(Sprite, { spriteFrame });
  const sizes = [[node.width, node.height]];
  node.setSize(50, 20);
  for (const active of [false, true]) node.active = active;
  sizes.push([node.width, node.height]);
  expect(sizes).toEqual([
    [spriteFrame.width, spriteFrame.height],
    [50, 20],
  ]);
});
