import { beforeEach, describe, expect, it } from 'vitest';
import { BattleEntityType, BattleCampPosType as ScreenSide } from '#framework/battle/data/BattleClientDef';
import { BattleData, BattleEntityData, BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BattleUtils } from '#module/battle/utils/BattleUtils';
import { SBattleBuff_BattleDef_S2C, SBattleRes_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { muteLog } from '../../muteLog';
import { makeField } from './field';

const HERO = 2101;
let blackboard: ReturnType<typeof makeField>['blackboard'];
let hero: BattleEntityData;

beforeEach(() => {
  muteLog();
  const field = makeField(false);
  blackboard = field.blackboard;
  hero = Object.assign(new BattleEntityData(), {
    entityId: HERO,
    camp: 2,
    life: 100,
    lifeMax: 100,
    shield: 300,
  });
  const artifacts = [1, 2, 3, 4].map((tag) =>
    Object.assign(new BattleEntityData(), { entityId: 1000 + tag, entityType: BattleEntityType.MAGICAL }),
  );
  const teams = [Object.assign(new BattleTeamData(), { camp: 2 })];
  blackboard.setData(Object.assign(new BattleData(), { uuid: 'x' }), teams, [hero, ...artifacts]);
  return () => field.scene.destroy();
});

/** A result, encoded and decoded as on a real connection, which leaves out fields that are 0. */
function result(
  idxID: number,
  life: number,
  more: { buffAdd?: object[]; buffRemove?: number[]; value?: number } = {},
) {
  const { buffAdd = [], buffRemove = [], value = 0 } = more;
  const message = new SBattleRes_BattleDef_S2C();
  Object.assign(message, { entityId: HERO, sourceId: 1101, skillId: 1, effectId: 1, idxID, life, value });
  Object.assign(message, { anger: idxID, shield: 300 });
  message.buffAdd.addAll(buffAdd.map((buff) => Object.assign(new SBattleBuff_BattleDef_S2C(), buff)));
  message.buffRemove.addAll(buffRemove);
  const bytes = BufferUtils.encode(message, SBattleRes_BattleDef_S2C).finish();
  return new BattleResVo(BufferUtils.decode(SBattleRes_BattleDef_S2C, bytes), 'x');
}

describe('results', () => {
  it.each([
    [
      'the newest one counts, in whatever order they arrive',
      [
        [7, 70],
        [5, 90],
        [6, 80],
      ],
      70,
      false,
    ],
    [
      'parts of a split hit share an ID',
      [
        [0, 90],
        [0, 80],
      ],
      80,
      false,
    ],
    [
      'a death counts even if it arrives late',
      [
        [7, 70],
        [5, 0],
      ],
      0,
      true,
    ],
    [
      'a revived fighter isn’t killed by an older blow',
      [
        [5, 0],
        [7, 40],
        [6, 0],
      ],
      40,
      false,
    ],
  ])('%s', (_rule, results, life, isDead) => {
    for (const [idxID, lifeLeft] of results) blackboard.executeRes(result(idxID, lifeLeft));
    expect(hero).toMatchObject({ life, isDead });
  });

  it('can be applied in parts that add up, the death and the buffs last, and only once', () => {
    const buffs = { buffAdd: [{ xId: 1, type: 1, value: 5 }] };
    const whole = result(1, 0, { value: -100, ...buffs });
    const steps = [3, 2, 1].map((partsLeft) => {
      blackboard.executeRes(whole.part(partsLeft, 3));
      return [hero.life, hero.isDead, hero.buffs.length];
    });
    expect(steps).toEqual([
      [67, false, 0],
      [33, false, 0],
      [0, true, 1],
    ]);
    for (const late of [whole, whole.part(1, 3)]) blackboard.executeRes(late);
    expect(hero.buffs).toHaveLength(1);
  });

  it('of another battle change nothing, and results that are only for show never kill', () => {
    const other = result(1, 10);
    other.battleUUID = 'y';
    blackboard.executeRes(other);
    expect(hero.life).toBe(100);
    for (let i = 0; i < 500; i++) {
      const sham = result(1, 0, { value: -999 });
      Object.assign(sham, { isSham: true, battleUUID: '' });
      blackboard.executeRes(sham);
    }
    expect(hero.life).toBeGreaterThan(0);
    expect(hero.isDead).toBe(false);
  });
});

it('lets artifacts take turns', () => {
  blackboard.setBattleRound(6);
  const enabled = blackboard.entityDatas.getValues().filter(({ entityType, enable }) => entityType && enable);
  expect(enabled.map(({ entityId }) => entityId)).toEqual([1002]);
});

it.each([
  [1105, BattleType.EBattleTypeTest, ScreenSide.Left, -234, -224],
  [1105, BattleType.EBattleTypeTest, ScreenSide.Right, 214, -225],
  [1197, BattleType.EBattleTypeHangUpSystem, ScreenSide.Left, -234, 170],
  [2110, BattleType.EBattleTypeCanyon, ScreenSide.Right, 290, -320],
  [2000, BattleType.EBattleTypeTest, ScreenSide.None, 120, -146],
  [2107, BattleType.EBattleTypeTest, ScreenSide.Right, 0, 0],
])('%i stands in its place', (id, type, side, x, y) => {
  expect(BattleUtils.GetPosByID(id, type, side)).toEqual({ x, y, z: 0 });
});

it.each([
  [12345, '12.34K'],
  [10001, '10K'],
  [10000, '10000'],
  [-50000, '-50000'],
])('writes %i as %s', (value, text) => {
  expect(BattleUtils.dealNumDisplay(value)).toBe(text);
});
