import { afterEach, describe, expect, it, vi } from 'vitest';
import adventureView from '#assets/battle/prefabs/view/battle_pve_view';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { runFrame } from '#engine/scene/frame';
import type { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BattleEnterSceneType, BattleEntityType } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { adventure } from '#module/battle/adventure';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleDamageJump } from '#module/battle/show/widget/BattleDamageJump';
import { BattleHitCountBoard } from '#module/battle/show/widget/BattleHitCountBoard';
import { BattleSumHPLine } from '#module/battle/show/widget/BattleSumHPLine';
import { EffectStatus } from '#proxy/proto/battle/skills';
import { TimeMgr } from '#runtime/TimeMgr';
import { fighter, openBattle } from './screen';

let field: ReturnType<typeof openBattle>;
afterEach(() => {
  field.scene.destroy();
  NodeObjectFactory.Ins.clear();
});

const pass = (seconds: number) => {
  for (let i = 0; i < seconds * 20; i++) {
    TimeMgr.Ins.onUpdate(0.05);
    runFrame(0.05);
  }
};
const hurt = (
  { entityId, pos }: BattleEntityData,
  value: number,
  status = 0,
  type = 0,
  skill = 1,
  source = 1101,
) => field.hud.addDamage(source, entityId, pos, skill, value, status, type);

describe('numbers', () => {
  const jumping = (): Node[] => {
    const [{ node }] = field.root.getComponentsInChildren(BattleDamageJump);
    return node.find('texts')?.children.filter(({ opacity }) => opacity > 0) ?? [];
  };
  const label = (node: Node) => node.getComponent(Label)!;
  const shown = (): string[] => jumping().map((node) => label(node).string);

  it('jump up for damage, healing and dodges, and are gone within a second', () => {
    field = openBattle([1101, 2101]);
    const [hero, enemy] = field.fighters;
    hurt(enemy, -12_345);
    hurt(enemy, -54, 1 << EffectStatus.Crit, 0, 2);
    hurt(hero, 202);
    hurt(hero, 0, 1 << EffectStatus.Miss);
    hurt(hero, 0);
    expect(shown()).toEqual(['-12.34K', '-54', '+202', '闪避']);
    pass(1);
    expect(shown()).toEqual([]);
    hurt(enemy, -1);
    expect(shown()).toEqual(['-1']);
  });

  it('add up the blows of one skill on one target, and grow with the first critical blow', () => {
    field = openBattle([1101, 1102, 2101, 2102]);
    const [, , enemy, otherEnemy] = field.fighters;
    const sizes = () => jumping().map((node) => label(node).fontSize);
    for (const status of [0, 1 << EffectStatus.Crit, 0]) {
      hurt(enemy, -100, status);
      hurt(otherEnemy, -70);
      pass(0.15);
    }
    expect(shown()).toEqual(['-300', '-210']);
    expect(sizes()).toEqual([54, 40]);
    // Blows of another attacker and later blows get their own numbers.
    hurt(enemy, -5, 0, 0, 1, 1102);
    pass(0.45);
    hurt(enemy, -6);
    expect(shown()).toEqual(expect.arrayContaining(['-5', '-6']));
  });

  it('show damage to a shield apart, in a smaller font', () => {
    field = openBattle([1101, 2101]);
    const [hero, enemy] = field.fighters;
    enemy.shield = 300;
    field.hud.updateEntities([hero, enemy]);
    enemy.shield = 100;
    hurt(enemy, -50);
    hurt(enemy, -200);
    hurt(enemy, -200);
    expect(jumping().map((node) => [label(node).string, label(node).fontSize])).toEqual([
      ['-250', 40],
      ['-200', 32],
    ]);
  });

  it.each([
    ['large numbers on a whole team', [1101, 1102, 1103, 1104, 1105], -123_456, 1],
    ['one blow after another in the same places', [2101, 2102, 2103, 2104, 2105], -98_765, 6],
  ])('never overlap those of another fighter: %s', (_, ids, value, times) => {
    field = openBattle(ids, adventureView);
    const boxes = () =>
      jumping().map((node) => {
        const [width, height] = [label(node).lengthOf(label(node).string), label(node).fontSize * 0.75];
        return { x: node.x, y: node.y, width: width * node.scale, height: height * node.scale };
      });
    for (let skill = 0; skill < times; skill++) {
      for (const target of field.fighters) {
        hurt(target, value, 0, 0, skill);
        const current = boxes();
        // Numbers over the same fighter are still moving apart.
        const isOver = (a: (typeof current)[0], b: (typeof current)[0]) =>
          a.x !== b.x &&
          Math.abs(a.x - b.x) < (a.width + b.width) / 2 &&
          Math.abs(a.y - b.y) < (a.height + b.height) / 2;
        expect(current.flatMap((a, i) => current.slice(i + 1).filter((b) => isOver(a, b)))).toEqual([]);
        pass(0.05);
      }
    }
    expect(boxes().length).toBeGreaterThan(3);
  });
});

it('counts the hits of one skill', () => {
  field = openBattle([1101, 2101]);
  const [, enemy] = field.fighters;
  const [board] = field.root.getComponentsInChildren(BattleHitCountBoard);
  const count = () => (board.node.opacity ? board.hit_label.string : '');
  hurt(enemy, -1);
  expect(count()).toBe('');
  field.hud.startRecordHit(1101, 1);
  hurt(enemy, -1);
  hurt(enemy, 5);
  hurt(enemy, -1, 0, 0, 2);
  hurt(enemy, -1, 0, 0, 1, 1102);
  hurt(enemy, -1);
  expect(count()).toBe('x2');
  field.hud.startRecordHit(1101, 2);
  hurt(enemy, -1, 0, 0, 2);
  expect(count()).toBe('x3');
  field.hud.finishRecordHit();
  expect(count()).toBe('');
});

it('shows the round against a boss, and the speed only when the player has raised it', () => {
  field = openBattle([1101, 2101], adventureView);
  const [line] = field.root.getComponentsInChildren(BattleSumHPLine);
  const rate = () => (line.lb_rate.node.parent?.active ? line.lb_rate.string : '');
  const tell = (scale: number, maxRound: number) => {
    field.hud.setTimeScale(scale);
    field.hud.updateData(Object.assign(field.board.battleData, { round: 6, maxRound }));
    return [rate(), line.lb_leftRound.string];
  };
  expect(tell(1.2, 15)).toEqual(['', '回合 6/15']);
  expect(tell(2.4, 100)).toEqual(['2倍速', '']);
});

describe('the adventure’s coins', () => {
  const coinsOnGround = (root: Node) =>
    root.find('drops')?.children.filter(({ opacity }) => opacity > 0).length ?? 0;

  function open(params?: object) {
    vi.spyOn(BattleModule.Ins, 'getCustomParamsByBattleUUID').mockReturnValue(params as never);
    field = openBattle([1101, 2101], adventureView);
    const events: string[] = [];
    adventure.landCoins = () => events.push('landed');
    adventure.closeCounter = () => events.push('none');
    return events;
  }

  it('drop from a dying enemy, and land once, even if the end of the battle is reported twice', () => {
    const events = open();
    const [, enemy] = field.fighters;
    Object.assign(enemy, { life: 0, isDead: true });
    field.hud.playDying(enemy, field.board.effectMgr);
    field.hud.playDying(enemy, field.board.effectMgr);
    const count = coinsOnGround(field.root);
    expect(count).toBeGreaterThanOrEqual(2);
    expect(count).toBeLessThanOrEqual(4);
    field.hud.sendBattleEnd();
    field.hud.sendBattleEnd();
    pass(0.4);
    expect(events).toEqual([]);
    pass(2);
    expect(events).toEqual(['landed']);
    expect(coinsOnGround(field.root)).toBe(0);
  });

  it('close their counter when none has dropped, but only at the end of the battle', () => {
    const events = open({ enterType: BattleEnterSceneType.LeftMove_RightStand });
    pass(1);
    expect(events).toEqual([]);
    field.hud.sendBattleEnd();
    pass(1);
    expect(events).toEqual(['none']);
  });
});

it('a tap on the field attacks there, and a tap on the torch opens its screen', () => {
  field = openBattle([1101, 2101], adventureView);
  const torch = Object.assign(fighter(1197, ''), { entityType: BattleEntityType.TORCH });
  field.hud.updateEntities([...field.fighters, torch]);
  const opened = vi.fn();
  adventure.openTorch = opened;
  const touches = new TouchDispatcher(() => field.scene);
  const tap = (x: number, y: number) => {
    const at = field.root.find('battle_main')!.toWorld({ x, y });
    touches.begin(1, at, 0);
    touches.end(1, at, 0.1);
  };
  tap(100, -50);
  tap(torch.pos.x + 62, torch.pos.y + 40);
  const commands = BattleUserCmdMgr.Ins.getCmdList();
  expect(commands.map(({ args }) => args)).toEqual([{ pos: { x: 100, y: -50, z: 0 } }]);
  expect(opened).toHaveBeenCalledTimes(1);
  BattleUserCmdMgr.Ins.clear();
});
