import { beforeEach, expect, it } from 'vitest';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { EffectManager } from '#framework/battle/effect/EffectManager';
import { muteLog } from '../../../muteLog';

let scene: Node;
let layer: Node;
let manager: EffectManager;

beforeEach(() => {
  muteLog();
  scene = new Node();
  layer = new Node();
  scene.addChild(layer);
  manager = layer.addComponent(EffectManager, { bottomLayer: layer, topLayer: layer, msgLayer: layer });
  scene.becomeRoot();
  return () => {
    BattleEffectPool.clear();
    scene.destroy();
  };
});

function addSpark(isLoop = false): number {
  const effect = BattleEffectPool.get('battleSkillRes/prefabs/spark');
  effect.isLoop = isLoop;
  effect.position = { x: 5, y: 6 };
  return manager.addEffect(effect);
}
const countVisible = () => layer.children.filter((node) => node.scale > 0).length;
const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 20; i++) runFrame(0.05);
};

it('plays removed effects to their end, but ends loops at once, and reuses the nodes', () => {
  const spark = addSpark();
  const loop = addSpark(true);
  expect(countVisible()).toBe(2);
  manager.removeEffect(loop);
  manager.removeEffect(spark);
  expect(countVisible()).toBe(1);
  pass(2);
  expect(countVisible()).toBe(0);
  // Nodes of ended effects stay in the layer for the next effects.
  expect(layer.childrenCount).toBe(2);
  addSpark();
  addSpark();
  expect([countVisible(), layer.childrenCount]).toEqual([2, 2]);
  manager.reset();
  expect(countVisible()).toBe(0);
});

it('shows no effects in the background, and afterwards only loops', () => {
  manager.isBackground = true;
  addSpark();
  const loop = addSpark(true);
  manager.setEffectPos(loop, { x: 50, y: 60 });
  expect(countVisible()).toBe(0);
  manager.isBackground = false;
  expect(layer.children.map(({ x, y }) => [x, y])).toEqual([[50, 60]]);
});

it("limits the player's queued commands, but taps never displace one of another type", () => {
  const commands = new BattleUserCmdMgr();
  commands.addCmd({ type: 1, args: 'torch' });
  for (let i = 0; i < 1000; i++) commands.addCmd({ type: 0, args: i });
  expect(commands.getCmdList().length).toBeLessThan(50);
  expect(commands.getCmdList()[0]?.args).toBe('torch');
  expect(commands.getCmdList().at(-1)?.args).toBe(999);
});
