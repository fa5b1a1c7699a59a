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

function show(isLoop = false): number {
  const effect = BattleEffectPool.get('battleSkillRes/prefabs/spark');
  effect.isLoop = isLoop;
  effect.position = { x: 5, y: 6 };
  return manager.addEffect(effect);
}
const seen = () => layer.children.filter((node) => node.scale > 0).length;
const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 20; i++) runFrame(0.05);
};

it('lets what its owner leaves play to its end, ends loops at once, and uses the nodes again', () => {
  const spark = show();
  const loop = show(true);
  expect(seen()).toBe(2);
  manager.removeEffect(loop);
  manager.removeEffect(spark);
  expect(seen()).toBe(1);
  pass(2);
  expect(seen()).toBe(0);
  // Put aside they stay in their place, and the next ones need no nodes of their own.
  expect(layer.childrenCount).toBe(2);
  show();
  show();
  expect([seen(), layer.childrenCount]).toEqual([2, 2]);
  manager.reset();
  expect(seen()).toBe(0);
});

it('draws nothing while nobody looks; only loops come back', () => {
  manager.isBackground = true;
  show();
  const loop = show(true);
  manager.setEffectPos(loop, { x: 50, y: 60 });
  expect(seen()).toBe(0);
  manager.isBackground = false;
  expect(layer.children.map(({ x, y }) => [x, y])).toEqual([[50, 60]]);
});

it('keeps few commands of the hand while no battle takes them, but never loses word of the torch', () => {
  const commands = new BattleUserCmdMgr();
  commands.addCmd({ type: 1, args: 'torch' });
  for (let i = 0; i < 1000; i++) commands.addCmd({ type: 0, args: i });
  expect(commands.getCmdList().length).toBeLessThan(50);
  expect(commands.getCmdList()[0]?.args).toBe('torch');
  expect(commands.getCmdList().at(-1)?.args).toBe(999);
});
