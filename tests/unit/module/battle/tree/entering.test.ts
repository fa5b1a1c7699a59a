import { afterEach, expect, it, vi } from 'vitest';
import adventureView from '#assets/battle/prefabs/view/battle_pve_view';
import { runFrame } from '#engine/scene/frame';
import { FightSound } from '#extension/audio/AudioConfig';
import { BattleEnterSceneType as Entrance } from '#framework/battle/data/BattleClientDef';
import { BattleData } from '#framework/battle/data/BattleDataDefine';
import { OFF_FIELD } from '#framework/battle/data/places';
import { BattleExpressionDyingType as Exit } from '#framework/battle/effect/BattleExpressionDyingType';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { type EnterInfo, EnterNode } from '#module/battle/tree/EnterNode';
import { fighter, openBattle } from '../show/screen';

const TEAM = [1101, 1102];
let field: ReturnType<typeof openBattle>;
afterEach(() => {
  field.scene.destroy();
  NodeObjectFactory.Ins.clear();
});

/** Prepares the next battle, with all fighters off the field. `more` changes the enemy. */
function nextBattle(uuid: string, newcomer = 'fox', more: object = {}) {
  const records = [...TEAM, 2101].map((id) => fighter(id, id === 1102 ? newcomer : 'fox'));
  for (const { pos } of records) Object.assign(pos, { x: OFF_FIELD, y: OFF_FIELD });
  Object.assign(records[2], more);
  field.board.reset();
  field.board.setData(Object.assign(new BattleData(), { uuid }), [], records);
  const enter = (enterType: Entrance, only?: EnterInfo['only']) =>
    field.tree.add(new EnterNode({ allEntity: records.map(({ entityId }) => entityId), enterType, only }));
  return { records, enter };
}
const sceneX = () => Math.round(field.root.find('battle_bg')?.x ?? 0);

it('a fighter from the last battle stays in its place while the background moves, and the tower moves with it', () => {
  field = openBattle([...TEAM, 2101], adventureView);
  runFrame(0.05);
  field.board.playBattleEnd();
  const { records, enter } = nextBattle('y', 'newcomer', { exitWay: Exit.CrystalTower });
  const [veteran, recruit, tower] = records;
  // The veteran is there from the first frame on.
  expect(veteran.pos).toEqual(veteran.initPos);
  enter(Entrance.LeftMove_RightStand);
  field.tree.advance(0.65);
  expect(veteran.pos).toEqual(veteran.initPos);
  expect(recruit.pos.x).toBeLessThan(recruit.initPos.x - 300);
  expect([sceneX(), Math.round(tower.pos.x - tower.initPos.x)]).toEqual([-800, 800]);
  field.tree.advance(0.66);
  expect([sceneX(), field.tree.isDone]).toEqual([0, true]);
  expect(records.map(({ pos }) => pos)).toEqual(records.map(({ initPos }) => initPos));
});

it('a march that is interrupted puts the background back', () => {
  field = openBattle([...TEAM, 2101], adventureView);
  runFrame(0.05);
  nextBattle('y').enter(Entrance.Normal);
  field.tree.advance(0.5);
  expect(sceneX()).toBeLessThan(-100);
  field.tree.reset();
  expect(sceneX()).toBe(0);
});

it('an announced boss enters after the others, from above and with a single sound', () => {
  field = openBattle([...TEAM, 2101]);
  const playSound = vi.spyOn(field.board, 'playSound');
  const { records, enter } = nextBattle('y');
  const boss = records[2];
  enter(Entrance.LeftMove_RightDown, 'ground');
  field.tree.advance(2);
  expect([field.tree.isDone, boss.pos.x]).toEqual([true, OFF_FIELD]);
  enter(Entrance.LeftMove_RightDown, 'sky');
  field.tree.advance(0.3);
  expect(boss.pos.y).toBeGreaterThan(boss.initPos.y + 100);
  expect(playSound).not.toHaveBeenCalled();
  field.tree.advance(0.3);
  expect(boss.pos).toEqual(boss.initPos);
  expect(playSound.mock.calls).toEqual([[FightSound.Land]]);
});
