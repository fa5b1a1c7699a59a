import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import {
  AI_TORCH_ENTITY_SKILL_ID,
  BattleAIMode,
  BattleEntityType,
  BattleUserCmdType,
} from '#framework/battle/data/BattleClientDef';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { BattleAIUtils } from '#module/battle/ai/BattleAIUtils';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { SBattleEntity_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import {
  Attr,
  BattleCondition,
  BattleOutcome,
  BattleSide,
  BattleType,
  FighterKind,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { clock } from '#runtime/Clock';
import { cut } from '#server/game/battles/delivery';
import {
  addSample,
  battleOf,
  type Field,
  fillSample,
  makeField,
  passUntil,
  recordFor,
  takeTime,
  team,
} from './field';

/** ID of a skill that calls a fighter onto the field. */
const CALL_SKILL = 99;
const { EBattleSideAttack: OURS, EBattleSideDefence: THEIRS } = BattleSide;
const store = BattleModule.Ins;
let heroes: number[];
let field: Field;
let ended: string[];

beforeAll(() => {
  fillSample();
  heroes = HeroLO.store
    .getValues()
    .filter(({ initStar }) => initStar === 1)
    .map(({ code }) => code);
});

beforeEach(() => {
  takeTime();
  ended = [];
  vi.spyOn(BattleMgr.Ins, 'showBattleResulet').mockImplementation((uuid) => void ended.push(uuid));
  vi.spyOn(BattleMgr.Ins, 'endBattle').mockImplementation((uuid) => void ended.push(`left ${uuid}`));
  return () => field.scene.destroy();
});

const teams = (levels = [30, 30]) => [
  team(OURS, heroes.slice(0, 5), levels[0]),
  team(THEIRS, heroes.slice(5, 10), levels[1]),
];
const isOver = () => ended.length > 0;
const livesOf = (ids: Iterable<{ entityId: number }>) =>
  Array.from(ids, ({ entityId }) => [entityId, field.blackboard.getEntityLife(entityId)]);

const livesIn = ({ entityResults }: ReturnType<typeof recordFor>) =>
  Array.from(entityResults, ({ entityId, life }) => [entityId, life]);

describe('a recorded battle', () => {
  const open = (uuid: string, sides = teams(), roundCount?: number) => {
    field = makeField(false);
    const record = recordFor(uuid, sides);
    const rounds = record.rounds.slice(0, roundCount);
    store.addNewBattle(battleOf(uuid, sides, { ...record }, rounds, record.rounds.length));
    field.battle.setBattleUUID(uuid);
    return record;
  };

  it('ends with the lives of the record although its rounds arrive late, twice and out of order', async () => {
    const record = open('late', teams(), 0);
    const pieces = record.rounds.flatMap((round) => cut(round, 3)).reverse();
    const { length } = record.rounds;
    for (const [i, piece] of pieces.entries()) {
      const { battleInfo } = battleOf('late', [], {}, [piece], length);
      for (const ms of [150 * i, 150 * i + 40])
        clock.after(ms / 1000, () => store.addBattleRes({ battleInfo }));
    }
    await passUntil(isOver);
    expect(ended).toEqual(['late']);
    expect(livesOf(record.entityResults)).toEqual(livesIn(record));
  });

  it.each([
    [
      'of a player against their own team',
      () => open('self', [team(OURS, heroes.slice(0, 3), 9, 7), team(THEIRS, heroes.slice(0, 3), 9, 7)]),
    ],
    ['whose last rounds never arrive', () => open('torn', teams(), 1)],
    [
      'that is skipped',
      () => {
        const record = open('skip');
        clock.after(2.5, () => field.battle.skip());
        return record;
      },
    ],
  ])('ends with the lives of the record: a battle %s', async (_what, start) => {
    const record = start();
    await passUntil(isOver);
    expect(livesOf(record.entityResults)).toEqual(livesIn(record));
    expect(field.blackboard.teamDatas).toHaveLength(2);
  });

  it('brings a fighter in when it is called, and again after its death', async () => {
    addSample(SkillEffectLO, { id: CALL_SKILL, type: SkillKind.CallEntity, targetType: TargetType.Friend });
    const when = { action: SkillActionType.Passive, tiggerCondition: [BattleCondition.RoundClosing] };
    addSample(SkillBaseLO, { id: CALL_SKILL, skillEffect: [CALL_SKILL], ...when });
    const sides = teams([30, 40]);
    const [called, , , , caller] = sides[1].entities;
    caller.skillIds.add(CALL_SKILL);
    Object.assign(called, { type: FighterKind.CallEntity, life: 1, lifeMax: 1 });
    Object.assign(caller, { life: 1e6, lifeMax: 1e6 });
    const record = open('called', sides);
    const calledX = () => field.blackboard.getEntityPos(called.entityId).x;
    const isDown = () => field.blackboard.getEntityData(called.entityId)?.isDead;
    await passUntil(() => field.blackboard.getBattleRound() === 1);
    expect(field.blackboard.getEntityData(called.entityId)?.active).toBe(false);
    await passUntil(() => field.blackboard.getBattleRound() === 2);
    expect([field.blackboard.getEntityData(called.entityId)?.active, calledX()]).toEqual([true, 113]);
    await passUntil(() => isDown() === true);
    await passUntil(() => !isDown());
    expect([isOver(), field.blackboard.getEntityData(called.entityId)?.visible, calledX()]).toEqual([
      false,
      true,
      113,
    ]);
    await passUntil(isOver);
    expect(livesOf(record.entityResults)).toEqual(livesIn(record));
  });

  it('lets the player leave when its record is removed', async () => {
    open('gone');
    clock.after(1.2, () => store.removeBattle('gone'));
    await passUntil(isOver);
    expect(ended).toEqual(['left gone']);
  });
});

describe('a battle that the client fights', () => {
  const open = (uuid: string, mode: BattleAIMode, sides = teams()) => {
    field = makeField();
    store.addNewBattle(battleOf(uuid, sides));
    const battle = store.getBattleByUUID(uuid);
    if (!battle) throw new Error('no battle');
    battle.aiMode = mode;
    field.battle.setBattleUUID(uuid);
    return battle;
  };

  it('has the server’s outcome at any speed, and takes about half the time at speed 2', async () => {
    const seconds: number[] = [];
    const sides = teams([30, 27]);
    const record = recordFor('fast', sides);
    for (const speed of [1, 2]) {
      field?.scene.destroy();
      store.removeBattle('fast');
      ended = [];
      const battle = open('fast', BattleAIMode.NORMAL, sides);
      field.battle.setTimeScale(speed);
      seconds.push(await passUntil(isOver));
      expect(battle.result).toBe(record.result);
      expect(livesOf(record.entityResults)).toEqual(livesIn(record));
    }
    expect(seconds[1]).toBeLessThan(seconds[0] * 0.65);
  });

  it('is simulated to its end when it is skipped, with the server’s outcome', async () => {
    const sides = teams([30, 27]);
    const record = recordFor('hurry', sides);
    const battle = open('hurry', BattleAIMode.NORMAL, sides);
    await passUntil(() => false, 6);
    field.battle.skip();
    expect(ended).toEqual(['hurry']);
    expect(battle.result).toBe(record.result);
    expect([...battle.entityLifeResult]).toEqual(livesIn(record));
  });

  it('stands still while it is on hold, and then continues to its end', async () => {
    open('held', BattleAIMode.NORMAL);
    await passUntil(() => false, 5);
    field.battle.hold(true);
    const lives = livesOf(field.battle.entities);
    await passUntil(() => false, 60);
    expect(livesOf(field.battle.entities)).toEqual(lives);
    field.battle.hold(false);
    await passUntil(isOver);
    expect(ended).toEqual(['held']);
  });
});

describe('the torch', () => {
  /** Opens a battle with a torch: a fighter beside the player's team that attacks where the player taps. */
  const open = (
    uuid: string,
    mode: BattleAIMode,
    sides: ReturnType<typeof teams>,
    record = {},
    rounds = [],
  ) => {
    field = makeField();
    store.addNewBattle(battleOf(uuid, sides, record, rounds));
    const battle = store.getBattleByUUID(uuid) as BattleVo;
    battle.aiMode = mode;
    const { EBattleTypeHangUpSystem } = BattleType;
    const attrs = { [Attr.Atk]: 400, [Attr.Life]: 1000 };
    const torch = BattleAIUtils.createEntity(
      EBattleTypeHangUpSystem,
      1,
      0,
      1,
      1197,
      BattleEntityType.TORCH,
      attrs,
    );
    torch?.skillLst.push(AI_TORCH_ENTITY_SKILL_ID);
    if (torch) battle.aiEntitys.add(torch);
    field.battle.setBattleUUID(uuid);
    return battle;
  };
  const tap = () =>
    BattleUserCmdMgr.Ins.addCmd({
      type: BattleUserCmdType.TORCH_ATTACK,
      args: { pos: { x: 0, y: 0, z: 0 } },
    });

  it.each([
    ['in front while only the torch fights', BattleAIMode.GUIDE, [-170, -62]],
    ['behind the heroes', BattleAIMode.NORMAL, [-234, 170]],
  ])('fights beside the player’s summoner, who stands %s', (_where, mode, place) => {
    const sides = teams();
    const id = 1199;
    sides[0].destiny = Object.assign(new SBattleEntity_BattleDef_S2C(), {
      entityId: id,
      life: 1,
      lifeMax: 1,
    });
    field = makeField();
    store.addNewBattle({ ...battleOf(`own ${mode}`, sides), battleType: BattleType.EBattleTypeHangUpSystem });
    const battle = store.getBattleByUUID(`own ${mode}`) as BattleVo;
    battle.aiMode = mode;
    field.battle.setBattleUUID(battle.uuid);
    const summoner = field.battle.entities.find(({ entityId }) => entityId === id);
    expect([summoner?.pos.x, summoner?.pos.y]).toEqual(place);
  });

  it('wins a battle alone, but only if the player taps', async () => {
    const battle = open('guide', BattleAIMode.GUIDE, [
      team(OURS, [], 1),
      team(THEIRS, heroes.slice(0, 2), 1),
    ]);
    await passUntil(() => false, 30);
    expect([ended, field.blackboard.getBattleRound()]).toEqual([[], 1]);
    await passUntil(() => {
      tap();
      return isOver();
    });
    expect(ended).toEqual(['guide']);
    expect(battle.result).toBe(BattleOutcome.EBattleResultWin);
    expect(field.battle.entities.filter(({ camp, life }) => camp === THEIRS && life > 0)).toEqual([]);
  });

  it('also shoots in a recorded battle, without changing its outcome', async () => {
    const sides = teams();
    const record = recordFor('along', sides);
    open('along', BattleAIMode.ONLY_TORCH, sides, { ...record }, record.rounds as never);
    const shots = vi.spyOn(field.battle, 'pushBattleCmdRes');
    await passUntil(() => {
      tap();
      return isOver();
    });
    expect(ended).toEqual(['along']);
    expect(shots.mock.calls.length).toBeGreaterThan(20);
    expect(livesOf(record.entityResults)).toEqual(livesIn(record));
  });
});
