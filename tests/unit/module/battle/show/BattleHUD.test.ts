import { describe, expect, it } from 'vitest';
import { runFrame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { BattleUpdateFlowFlag } from '#framework/battle/data/BattleClientDef';
import { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { BattleEntityModel } from '#module/battle/show/entity/BattleEntityModel';
import { openBattle } from './screen';

const models = (root: Node) =>
  root
    .getComponentsInChildren(BattleEntityModel)
    .map((view) => view.getData()?.entityId)
    .sort();
const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 20; i++) runFrame(0.05);
};
const kill = (record: BattleEntityData) => Object.assign(record, { life: 0, isDead: true });

describe('fighters on the field', () => {
  it('follow the list of fighters; the dead of a wave are removed after their animations', () => {
    const { root, hud, board, fighters, scene } = openBattle([1101, 2101, 2102]);
    expect(models(root)).toEqual([1101, 2101, 2102]);
    kill(fighters[1]);
    kill(fighters[2]);
    hud.playDying(fighters[1], board.effectMgr);
    pass(1);
    hud.playDying(fighters[2], board.effectMgr);
    hud.hangupEntity();
    expect(models(root)).toEqual([1101, 2102]);
    pass(2);
    hud.hangupEntity();
    expect(models(root)).toEqual([1101]);
    hud.clear();
    expect(models(root)).toEqual([]);
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });

  it('include a called fighter, while the dead keep their nodes', () => {
    const { root, hud, board, fighters, scene } = openBattle([1101, 2101]);
    const called = Object.assign(new BattleEntityData(), fighters[1], { entityId: 2106, active: false });
    board.entityDatas.add(called.entityId, called);
    hud.playDying(kill(fighters[1]), board.effectMgr);
    const bodyId = () => root.getComponentsInChildren(BattleEntityModel)[1].node.uuid;
    const before = bodyId();
    board.callEntity(called.entityId);
    expect([models(root), bodyId()]).toEqual([[1101, 2101, 2106], before]);
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });

  it('reuse the nodes of earlier fighters', () => {
    const { root, hud, board, fighters, scene } = openBattle([1101, 2101]);
    const nodesOf = () => root.getComponentsInChildren(BattleEntityModel).map(({ node }) => node.uuid);
    const before = nodesOf();
    hud.clear();
    hud.updateEntities(fighters);
    expect(nodesOf().sort()).toEqual(before.sort());
    board.clear();
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });
});

describe('bars', () => {
  it('show only together with their fighter, also with a node from the pool', () => {
    const { root, hud, board, fighters, scene } = openBattle([2101]);
    const [enemy] = fighters;
    const shown = () => {
      const [view] = root.getComponentsInChildren(BattleEntityModel);
      return [view.node.opacity, view.getUIInfo()!.node.opacity];
    };
    /** Reports that the skeleton has loaded. */
    const finishLoading = () => {
      const [{ model }] = root.getComponentsInChildren(BattleEntityModel);
      (model as unknown as { announce(): void }).announce();
    };
    expect(shown()).toEqual([0, 0]);
    finishLoading();
    expect(shown()).toEqual([255, 255]);
    hud.clear();
    hud.updateEntities([Object.assign(enemy, { model: 'owl' })]);
    expect(shown()).toEqual([0, 0]);
    finishLoading();
    expect(shown()).toEqual([255, 255]);
    board.setEntityOpatity(enemy.entityId, 100);
    expect(shown()).toEqual([100, 100]);
    // Enemies of the adventure are knocked off the screen.
    hud.playDying(kill(enemy), board.effectMgr);
    expect(shown()[1]).toBe(0);
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });

  const widths = (root: Node, id: number) => {
    const view = root
      .getComponentsInChildren(BattleEntityModel)
      .find((model) => model.getData()?.entityId === id);
    const bars = view!.getUIInfo()!;
    return {
      life: Math.round((id < 2000 ? bars.hpLine : bars.hpLine_2).width),
      other: (id < 2000 ? bars.hpLine_2 : bars.hpLine).opacity,
      trail: Math.round(bars.hpBg.width),
      shield: bars.shieldNode.width,
      anger: Math.round(bars.angerLine.width),
      full: bars.angerFull.opacity,
    };
  };

  it.each([
    ['half of the life', { life: 500 }, { life: 39, trail: 39 }],
    ['more than the maximum', { life: 5000, shield: 5000 }, { life: 78, shield: 78 }],
    ['a maximum of 0', { life: 5, lifeMax: 0, anger: 5, angerMax: 0 }, { life: 0, anger: 0, full: 0 }],
    ['full anger', { anger: 100 }, { anger: 78, full: 255 }],
  ])('have the right width at once: %s', (_, values, expected) => {
    const { root, hud, fighters, scene } = openBattle([2101]);
    hud.clear();
    hud.updateEntities([Object.assign(fighters[0], values)]);
    expect(widths(root, 2101)).toMatchObject({ other: 0, ...expected });
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });

  it('show lost life for a moment, at the speed of the battle', () => {
    const { root, hud, fighters, scene } = openBattle([1101]);
    const [hero] = fighters;
    hero.life = 0.5 * hero.lifeMax;
    hero.updateFlag |= BattleUpdateFlowFlag.UI_INFO;
    hud.setTimeScale(2);
    hud.updateEntity(hero);
    pass(0.1);
    expect(widths(root, 1101)).toMatchObject({ life: 39, trail: 78 });
    hud.pause();
    pass(5);
    expect(widths(root, 1101)).toMatchObject({ life: 39, trail: 78 });
    hud.play();
    pass(0.3);
    expect(widths(root, 1101)).toMatchObject({ life: 39, trail: 39 });
    scene.destroy();
    NodeObjectFactory.Ins.clear();
  });
});
