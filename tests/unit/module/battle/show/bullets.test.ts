import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import type { BattleResVo } from '#framework/battle/data/BattleResVo';
import type { BaseNode } from '#framework/battle/tree/BaseNode';
import type { SkillCast } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { NodeObjectFactory } from '#framework/view/NodeObjectFactory';
import { BulletImmediatelyBtNodeParser } from '#module/battle/show/nodes/BulletImmediatelyBtNodeParser';
import { BulletLinearBtNodeParser } from '#module/battle/show/nodes/BulletLinearBtNodeParser';
import { openBattle, result } from './screen';

let field: ReturnType<typeof openBattle>;
let landed: [time: number, id: number, value: number, buffs: number][];
let now = 0;

beforeEach(() => {
  field = openBattle([1101, 2101, 2102]);
  landed = [];
  now = 0;
  vi.spyOn(field.board, 'executeRes').mockImplementation((res: BattleResVo) => {
    const { entityId, value, buffAdd } = res.baseResVo;
    landed.push([Math.round(now * 100) / 100, entityId, value, [...buffAdd].length]);
  });
});
afterEach(() => {
  field.scene.destroy();
  NodeObjectFactory.Ins.clear();
});

/** Plays a node. Returns the seconds until it ends. */
function play(make: (cast: SkillCast) => BaseNode, results: BattleResVo[], onFrame = () => {}): number {
  const node = make({ blackboard: field.board, sourceId: 1101, skillId: 1, results });
  node.tree = field.tree;
  for (now = 0; now < 10; now += 0.02) {
    if (node.advance(0.02) >= 0) return Math.round(now * 100) / 100;
    onFrame();
  }
  return Number.POSITIVE_INFINITY;
}
const buff = { buffAdd: [{ xId: 1, type: 1, value: 1 }] };

describe('a hit', () => {
  it.each([
    ['damage in three parts', -100, [-34, -34, -34]],
    ['healing in three parts', 100, [33, 33, 33]],
  ])('is split into integer parts, the last of which brings the buffs: %s', (_, value, parts) => {
    const data = { TiggerTimes: 3, TriggerInterval: 0.1 };
    play(
      (cast) => new BulletImmediatelyBtNodeParser(data, cast),
      [result(field.fighters[1], { value, ...buff })],
    );
    expect(landed.map(([, , part]) => part)).toEqual(parts);
    expect(landed.map(([, , , buffs]) => buffs)).toEqual([0, 0, 1]);
    expect(landed.map(([time]) => Math.round(time * 10))).toEqual([0, 1, 2]);
  });

  it('lands once when the number of hits is 0', () => {
    const data = { IsTriggerMulti: true, TiggerTimes: 0 };
    play(
      (cast) => new BulletImmediatelyBtNodeParser(data, cast),
      [result(field.fighters[1], { value: -10 })],
    );
    expect(landed).toEqual([[0, 2101, -10, 0]]);
  });

  it('applies a result of an event once, and stores how its outcome is to be shown', () => {
    const event = Object.assign(result(field.fighters[1], {}, 77), { isEventRes: true });
    play((cast) => new BulletImmediatelyBtNodeParser({ TiggerTimes: 3 }, cast), [event]);
    expect(landed).toHaveLength(1);
    expect(JSON.parse(field.board.readStringData('77'))).toEqual({ TiggerTimes: 3, TriggerInterval: 0.16 });
  });

  it('pushes its target away, which then returns to its place unless it has died', () => {
    const [, first, second] = field.fighters;
    const home = first.initPos.x;
    let furthest = home;
    const track = () => {
      furthest = Math.max(furthest, first.pos.x);
      if (second.pos.x > second.initPos.x + 10) second.life = 0;
    };
    const results = [result(first), result(second)];
    const seconds = play(
      (cast) => new BulletImmediatelyBtNodeParser({ HitbackDistance: 22 }, cast),
      results,
      track,
    );
    expect(furthest).toBeCloseTo(home + 22, 0);
    expect(first.pos.x).toBe(home);
    expect(second.pos.x).toBeGreaterThan(second.initPos.x + 10);
    expect(seconds).toBeCloseTo(0.3, 1);
  });
});

describe('a bullet', () => {
  const flightLength = ({ pos }: BattleEntityData) => Math.hypot(pos.x + 128, pos.y - 50);

  it('applies each target’s own result when it arrives there', () => {
    const [, first, second] = field.fighters;
    const data = { BulletEffectPath: 'arrow', Speed: 500, BulletEffectLenth: 0 };
    const results = [result(first, { value: -1 }), result(second, { value: -2 })];
    play((cast) => new BulletLinearBtNodeParser(data, cast), results);
    expect(landed.map(([, id, value]) => [id, value])).toEqual([
      [2101, -1],
      [2102, -2],
    ]);
    expect(landed[0][0]).toBeCloseTo(flightLength(first) / 500, 1);
  });

  it('that hits all targets applies all results, and ends even if its speed is 0', () => {
    const [, first, second] = field.fighters;
    const data = { BulletEffectPath: 'ball', IsAoe: true, Speed: 0 };
    const results = [
      result(first, { value: -1 }, 0),
      result(first, { value: -2 }),
      result(second, { value: -3 }),
      result(first, { value: -4 }, 0),
    ];
    const seconds = play((cast) => new BulletLinearBtNodeParser(data, cast), results);
    // Those without an effect keep their places before and after the hits, and come only once.
    expect(landed.map(([, , value]) => value)).toEqual([-1, -2, -3, -4]);
    expect(seconds).toBeLessThan(0.2);
  });
});
