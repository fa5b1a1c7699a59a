import { afterEach, expect, it, vi } from 'vitest';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { FrameSequence } from '#extension/game/FrameSequence';
import { GameSprite } from '#extension/game/GameSprite';
import { FakeLoads } from '#tests/unit/extension/game/FakeLoads';

afterEach(() => vi.restoreAllMocks());

it('shows its pictures in turn while its node is visible, and starts with the first one', () => {
  const loads = new FakeLoads();
  const scene = new Node();
  scene.becomeRoot();
  const node = scene.addChild(new Node());
  node.addComponent(GameSprite);
  const player = node.addComponent(FrameSequence, { frames: ['a/1', 'a/2', 'a/3'], frameTime: 0.5 });
  const run = (frames: number) => {
    for (let i = 0; i < frames; i++) runFrame(0.5);
    return loads.started.splice(0).map((load) => load.slice(-1)).join(''); // biome-ignore format: short
  };
  expect(run(2)).toBe('');
  player.play();
  expect(run(4)).toBe('2312');
  player.play();
  runFrame(0.1);
  expect(loads.started.splice(0)).toEqual(['picture a/1']);
  node.active = false;
  expect(run(3)).toBe('');
});
