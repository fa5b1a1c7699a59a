import { expect, it } from 'vitest';
import { frame, runFrame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { BattleData } from '#framework/battle/data/BattleDataDefine';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { BulletLinearBtNodeParser } from '#module/battle/show/nodes/BulletLinearBtNodeParser';
import { fighter, openBattle, result } from './screen';

const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1);
const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 20; i++) runFrame(0.05);
};

it('many battles leave no nodes or frame callbacks behind', () => {
  const { scene, board, tree, fighters } = openBattle([1101, 1102, 2101, 2102, 2103]);
  const ours = fighters.slice(0, 2);
  const fight = (round: number) => {
    const theirs = [2101, 2102, 2103].map((id) => fighter(id, `foe${round % 3}`));
    board.setData(Object.assign(new BattleData(), { uuid: 'x', round }), [], [...ours, ...theirs]);
    for (const target of theirs) {
      const results = [result(target, { value: -1000, life: 0 })];
      const cast: SkillCast = { blackboard: board, sourceId: 1101, skillId: 1, results };
      const data = { BulletEffectPath: 'arrow', EffectPath: 'spark', ShakeRange: 5 };
      tree.add(new BulletLinearBtNodeParser(data, cast));
      pass(1);
    }
    board.playBattleEnd();
    pass(0.5);
    board.reset();
  };
  const countRunning = () => {
    const { updates, tweens, skeletons, schedules } = frame;
    return [count(scene), updates.size, tweens.size, skeletons.size, schedules.size];
  };
  for (let i = 0; i < 6; i++) fight(i);
  const early = countRunning();
  for (let i = 0; i < 60; i++) fight(i);
  expect(countRunning()).toEqual(early);
  scene.destroy();
  NodeObjectFactory.Ins.clear();
});
