import { expect, it, vi } from 'vitest';
import prefab from '#assets/player/prefabs/effect/fightUpEffect';
import { FightUpEffect } from '#component/effect/FightUpEffect';
import { buildNode } from '#engine/prefab/build';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { FakeLoads } from '../../extension/game/FakeLoads';

const scene = new Node('scene');
scene.becomeRoot();

const shown = (node: Node) => node.children.filter(({ active }) => active);

it('shows the change and the digits of the total in their places, then fades and calls back once', () => {
  const loads = new FakeLoads();
  const effect = scene.addChild(buildNode(prefab)).getComponent(FightUpEffect)!;
  const [totalFightNums, totalFightEffects] = ['totalFightNums', 'totalFightEffects'].map(
    (name) => effect.node.find(name)!,
  );
  const changeFightNum = effect.node.find('changeFightNum')!.getComponent(Label)!;
  const done = vi.fn();
  effect.playEffect({ add: 120, total: 358 }, done);
  const digits = shown(totalFightNums).map((node) => [node.getComponent(Label)?.string, node.x]);
  expect(digits).toEqual([['3', 18], ['5', 49], ['8', 80]]); // biome-ignore format: pairs
  expect([changeFightNum.string, changeFightNum.node.x, totalFightNums.x]).toEqual(['+120', 49, -49]);
  const flashes = shown(totalFightEffects);
  expect(flashes.map(({ x }) => x)).toEqual([18, 49, 80]);
  expect(new Set(flashes.map(({ scaleX }) => scaleX)).size).toBe(1);
  expect(totalFightNums.active).toBe(false);

  // The effect ends although its models fail to load.
  runFrame(0);
  for (const path of new Set(loads.pending)) loads.answer(path);
  for (let i = 0; i < 30; i++) runFrame(0.1);
  expect([totalFightNums.active, shown(totalFightEffects).length]).toEqual([true, 0]);
  expect([effect.node.opacity, done.mock.calls.length]).toEqual([0, 1]);

  effect.playEffect({ add: -300, total: 58 }, done);
  expect([changeFightNum.string, shown(totalFightNums).length, effect.node.opacity]).toEqual([
    '-300',
    2,
    255,
  ]);

  // Strong players' numbers don't stick out of the strip behind them.
  effect.playEffect({ add: 1_148_140, total: 13_349_700 }, done);
  const end = changeFightNum.node.x + changeFightNum.lengthOf('+1148140');
  expect(end).toBeLessThan(effect.node.find('background')!.width / 2);
});
