import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import canyonView from '#assets/canyon/prefabs/view/canyon_battle_view';
import bossView from '#assets/trial_boss/prefabs/view/trial_boss_battle_view';
import { runFrame } from '#engine/scene/frame';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BuffData } from '#framework/battle/data/BattleDataDefine';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { BattleModule } from '#module/battle/BattleModule';
import type { BattleArgs } from '#module/battle/vos/BattleCustomParamsVo';
import { Attr, BuffKind } from '#proxy/proto/BattleProto';
import { TimeMgr } from '#runtime/TimeMgr';
import { openBattle } from './screen';

let field: ReturnType<typeof openBattle>;
let args: BattleArgs;

beforeEach(() => {
  vi.spyOn(BattleModule.Ins, 'getCustomParamsByBattleUUID').mockImplementation(() => ({ args }) as never);
});
afterEach(() => {
  field.scene.destroy();
  NodeObjectFactory.Ins.clear();
  vi.restoreAllMocks();
});

const textOf = (name: string) => field.root.find(name)?.getComponent(Label)?.string;
const shows = (name: string) => field.root.find(name)?.activeInHierarchy;

it('a boss’s chests open when the damage reaches them, and the next chests take their places', () => {
  args = { steps: [100, 200, 400, 800, 1600] };
  field = openBattle([1101, 2102], bossView);
  const [, boss] = field.fighters;
  boss.life = 10_000;
  field.board.battleData.uuid = 'y';
  field.board.updateBattleInfo();
  field.board.updateTeamsHpInfo();
  const hit = (damage: number) => {
    boss.life = 10_000 - damage;
    field.board.updateTeamsHpInfo();
    for (let i = 0; i < 20; i++) {
      TimeMgr.Ins.onUpdate(0.05);
      runFrame(0.05);
    }
    const chests = [1, 2, 3].map((number) => {
      const isOpen =
        field.root.find(`chest_${number}`)?.getComponent(GameSprite)?.source === 'thing/chest_open';
      return `${textOf(`step_${number}`)}${isOpen ? ' open' : ''}`;
    });
    const share = (field.root.find('stepBar')?.width ?? 0) / 450;
    return [textOf('damageLabel'), ...chests, Number(share.toFixed(2))];
  };
  expect(hit(0)).toEqual(['伤害 0', '100', '200', '400', 0]);
  expect(hit(150)).toEqual(['伤害 150', '100 open', '200', '400', 0.5]);
  expect(hit(600)).toEqual(['伤害 600', '200 open', '400 open', '800', 0.83]);
  expect(hit(9000)).toEqual(['伤害 9000', '400 open', '800 open', '1600 open', 1]);
});

it('a boss’s rage shows the factor by which the attack has grown', () => {
  args = {};
  field = openBattle([1101, 2102], bossView);
  const [, boss] = field.fighters;
  boss.attr = JSON.stringify({ [Attr.Atk]: 50 });
  field.board.updateEntities();
  expect([shows('rageTag'), field.root.find('steps')?.opacity]).toEqual([false, 0]);
  for (const value of [50, 100, 200])
    boss.buffs.push(new BuffData({ xId: value, type: BuffKind.AttackAdd, value }));
  field.board.updateTeamsHpInfo();
  expect([shows('rageTag'), textOf('rage')]).toEqual([true, '怒气 x8']);
});

it('the canyon’s card shows the wave, the learned talents and the next boss', () => {
  const talents = [1, 3].map((level) => ({ icon: 'icon/shield', cell: 3, level }));
  args = { wave: 23, talents, nextBoss: { icon: 'icon/ogre', waves: 2 } };
  field = openBattle([1101, 2102], canyonView);
  runFrame(0.05);
  const stars = field.root.find('talents')?.children.map((cell) => {
    return [1, 2, 3].filter((star) => cell.find(`star_${star}`)?.active).length;
  });
  expect([textOf('waveLabel'), textOf('nextBossWaves'), stars]).toEqual(['第23波', '2波后', [1, 3]]);
});
