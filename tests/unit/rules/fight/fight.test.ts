import { describe, expect, it } from 'vitest';
import {
  Attr,
  BattleCondition,
  BattleOutcome,
  BattleType,
  BuffGain,
  BuffKind,
  BuffOverlay,
  EffectStatus,
  HurtTargetType,
  NumberSource,
  SkillActionType,
  SkillKind,
  TargetType,
} from '#proxy/proto/BattleProto';
import { Race } from '#proxy/proto/HeroProto';
import { actionsOf, doublesOf, type FightResult, recordOf, StepKind } from '#rules/fight/index';
import { ATTACK, fighter, fightOf, fillSkills, nextAction, PASSIVE, UNLEASH } from './arena';

const [ME, FRIEND, FOE, OTHER] = [1101, 1102, 2101, 2102];
const [BUFF, SECOND] = [1, 2];
const fast = { [Attr.Speed]: 200 };
const on = (results: readonly FightResult[], id: number) =>
  results.filter(({ entityId, effectId }) => entityId === id && effectId);
const duel = (mine: object, his: object) => fightOf([fighter(ME, { ...fast, ...mine }), fighter(FOE, his)]);

describe('a hit', () => {
  const always = 100_000;
  it.each([
    ['against no defence', {}, {}, 100, 0],
    ['against as much defence', {}, { [Attr.Defence]: 100 }, 50, 0],
    ['that breaks the armour', { [Attr.ArmorBreak]: 10000 }, { [Attr.Defence]: 100 }, 100, 0],
    ['that grows and shrinks', { [Attr.HurtRate]: 5000 }, { [Attr.FreeHurtRate]: 2000 }, 130, 0],
    ['with the lowest damage', {}, { [Attr.FreeHurtRate]: always }, 1, 0],
  ])('%s', (_what, mine, his, damage, status) => {
    fillSkills({});
    const [result] = on(nextAction(duel(mine, his)), FOE);
    expect(result.status).toBe(status);
    expect(-result.value).toBeGreaterThanOrEqual(Math.floor(damage * 0.95));
    expect(-result.value).toBeLessThanOrEqual(Math.ceil(damage * 1.05));
    expect(result.life).toBe(1000 + result.value);
  });

  /** Chances are capped at 80 %, so the damage of each kind is measured over 400 hits. */
  it.each([
    ['misses', {}, { [Attr.Miss]: always }, EffectStatus.Miss, 0],
    ['is critical', { [Attr.Crit]: always }, {}, EffectStatus.Crit, 150],
    ['is parried', {}, { [Attr.Parry]: always }, EffectStatus.Parry, 60],
    [
      'is parried as well as possible',
      {},
      { [Attr.Parry]: always, [Attr.ParryCoff]: always },
      EffectStatus.Parry,
      20,
    ],
  ])('%s in at most four of five cases', (_what, mine, his, status, damage) => {
    fillSkills({});
    const hits = Array.from({ length: 400 }, (_, seed) => {
      const fighters = [fighter(ME, { ...fast, ...mine }), fighter(FOE, { [Attr.Toughness]: 0, ...his })];
      return on(nextAction(fightOf(fighters, { seed })), FOE)[0];
    }).filter((hit) => hit.status === 1 << status);
    expect(hits.length / 400).toBeGreaterThan(0.7);
    expect(hits.length / 400).toBeLessThan(0.87);
    const mean = hits.reduce((sum, { value }) => sum - value, 0) / hits.length;
    expect(mean).toBeCloseTo(damage, -0.5);
  });

  it('does a quarter more damage to a weaker race', () => {
    fillSkills({});
    const [me, foe] = [fighter(ME, fast, { race: Race.Fire }), fighter(FOE, {}, { race: Race.Wind })];
    const [result] = on(nextAction(fightOf([me, foe])), FOE);
    expect(result.status).toBe(1 << EffectStatus.Restraint);
    expect(-result.value).toBeGreaterThan(117);
  });

  it('heals its attacker by life steal and hurts it by thorns, but neither triggers the other', () => {
    fillSkills({});
    const blood = { [Attr.SockBlood]: 5000 };
    const results = nextAction(
      fightOf([
        fighter(ME, { ...fast, ...blood }, { life: 500 }),
        fighter(FOE, { [Attr.AntiInjury]: 2000, ...blood }),
      ]),
    );
    const damage = -on(results, FOE)[0].value;
    expect(on(results, FOE)).toHaveLength(1);
    expect(on(results, ME).map(({ value }) => value)).toEqual([
      Math.round(damage / 2),
      -Math.round(damage / 5),
    ]);
  });
});

describe('a turn', () => {
  it('comes to the fastest first, and to those who joined first among equals', () => {
    fillSkills({});
    const fight = fightOf([fighter(ME), fighter(FRIEND, fast), fighter(OTHER), fighter(FOE)]);
    fight.next();
    expect(fight.waiting).toEqual([FRIEND, ME, OTHER, FOE]);
  });

  it('uses the active skill at full anger, unless the fighter is silenced', () => {
    fillSkills({ [UNLEASH]: { buffs: [BUFF] } }, { [BUFF]: { type: BuffKind.Silence } });
    const skills = [ATTACK, UNLEASH];
    const fight = fightOf([
      fighter(ME, fast, { skills, anger: 80 }),
      fighter(FOE, {}, { skills, anger: 90 }),
    ]);
    const used = [];
    for (let step = fight.next(); used.length < 7 && step; step = fight.next()) {
      if (step.kind === StepKind.Action) used.push([step.sourceId, step.skillId, step.results[0].anger]);
    }
    // An attack gives 25 anger, being hit 10, and the skill costs 100. Its buff silences ME for two turns.
    expect(used).toEqual([
      [ME, ATTACK, 105],
      [FOE, UNLEASH, 0],
      [ME, ATTACK, 140],
      [FOE, ATTACK, 35],
      [ME, ATTACK, 175],
      [FOE, ATTACK, 70],
      [ME, UNLEASH, 85],
    ]);
  });

  it('is skipped while the fighter is paralysed', () => {
    fillSkills({ [ATTACK]: { buffs: [BUFF] } }, { [BUFF]: { type: BuffKind.Benumb, rounds: 1 } });
    const fight = duel({}, {});
    nextAction(fight);
    const [held, free] = nextAction(fight);
    expect(held).toMatchObject({ entityId: FOE, skillId: 0, effectId: 0 });
    expect(free.buffRemove).toEqual([1]);
  });

  it('begins with burn damage, and ends there if the fighter dies', () => {
    fillSkills({ [ATTACK]: { buffs: [BUFF] } }, { [BUFF]: { type: BuffKind.Firing, ratio: 10000 } });
    const fight = fightOf([fighter(ME, fast), fighter(FOE, {}, { life: 150 })]);
    nextAction(fight);
    const results = nextAction(fight);
    expect(results).toHaveLength(1);
    expect(results[0]).toMatchObject({ entityId: FOE, skillId: 0, life: 0 });
    expect(results[0].buffAccount).toEqual([{ xId: 1, type: BuffKind.Firing, value: -100 }]);
    expect(fight.result).toBe(BattleOutcome.EBattleResultWin);
  });
});

describe('a buff', () => {
  it('changes an attribute for its number of turns', () => {
    const weaker = { type: BuffKind.AttackReducce, source: NumberSource.ValidValue, ratio: 5000, rounds: 1 };
    fillSkills({ [ATTACK]: { buffs: [BUFF] } }, { [BUFF]: weaker });
    const fight = duel({}, {});
    nextAction(fight);
    expect(fight.find(FOE)?.value(Attr.Atk)).toBe(50);
    nextAction(fight);
    expect(fight.find(FOE)?.value(Attr.Atk)).toBe(100);
  });

  it.each([
    ['one of each kind', BuffOverlay.BuffTypeNo, 0, [BUFF, SECOND], 1],
    ['one of each id', BuffOverlay.No, 5, [BUFF, SECOND, BUFF], 2],
    ['up to its number of layers', BuffOverlay.Yes, 2, [BUFF, BUFF, BUFF], 2],
  ])('stacks by its overlay rule: %s', (_what, overlay, layers, buffs, count) => {
    const row = { type: BuffKind.Posioned, overlay, layers };
    fillSkills({ [ATTACK]: { buffs } }, { [BUFF]: row, [SECOND]: row });
    const fight = duel({}, {});
    const [result] = on(nextAction(fight), FOE);
    expect(fight.find(FOE)?.buffs).toHaveLength(count);
    expect(result.buffAdd.length - result.buffRemove.length).toBe(count);
  });

  it('that is a shield takes the damage, the oldest shield first', () => {
    fillSkills(
      { [PASSIVE]: { type: SkillKind.ReleaseBuff, targetType: TargetType.Self, buffs: [BUFF, SECOND] } },
      {
        [BUFF]: { type: BuffKind.Shield, ratio: 3000, rounds: 9 },
        [SECOND]: { type: BuffKind.Shield4, ratio: 9000, rounds: 9 },
      },
      { [PASSIVE]: { tiggerCondition: [BattleCondition.BeginBattle] } },
    );
    const fight = fightOf([fighter(ME, fast), fighter(FOE, {}, { skills: [PASSIVE] })]);
    expect(fight.next()?.results[0].shield).toBe(120);
    const [result] = on(nextAction(fight), FOE);
    expect(result).toMatchObject({ value: 0, life: 1000, buffRemove: [1] });
    expect(result.shield).toBeGreaterThanOrEqual(15);
    expect(result.shield).toBeLessThanOrEqual(25);
  });

  it('without an icon works, but is missing in the results', () => {
    const might = { type: BuffKind.AttackAdd, source: NumberSource.ValidValue, ratio: 5000, icon: '' };
    fillSkills(
      { [PASSIVE]: { type: SkillKind.ReleaseBuff, targetType: TargetType.Self, buffs: [BUFF] } },
      { [BUFF]: might },
      { [PASSIVE]: { tiggerCondition: [BattleCondition.BeginBattle] } },
    );
    const fight = fightOf([fighter(ME, fast, { skills: [PASSIVE] }), fighter(FOE)]);
    expect(fight.next()?.results).toEqual([]);
    expect(fight.find(ME)?.value(Attr.Atk)).toBe(150);
  });

  it('can be dispelled, if it allows that', () => {
    fillSkills(
      {
        [ATTACK]: { buffs: [BUFF] },
        [PASSIVE]: { type: SkillKind.ReleaseBuff, targetType: TargetType.Self, buffs: [SECOND] },
      },
      {
        [BUFF]: { type: BuffKind.Disperse },
        [SECOND]: { type: BuffKind.DefenceAdd, gain: BuffGain.EBuffGainTypeBuff },
      },
      { [PASSIVE]: { tiggerCondition: [BattleCondition.BeginBattle] } },
    );
    const fight = fightOf([fighter(ME, fast), fighter(FOE, {}, { skills: [PASSIVE] })]);
    expect(on(nextAction(fight), FOE)[0].buffRemove).toEqual([1]);
  });
});

describe('a skill', () => {
  it.each([
    ['the first two in front', HurtTargetType.Front, 2, [2101, 2102]],
    ['the last two', HurtTargetType.Back, 2, [2105, 2104]],
    ['the front row', HurtTargetType.Row, 1, [2101, 2102]],
    ['the weakest', HurtTargetType.MinLife, 1, [2104]],
    ['all', HurtTargetType.All, 1, [2101, 2102, 2104, 2105]],
  ])('hits %s', (_what, hurtTarget, hurtTargetNum, met) => {
    fillSkills({ [ATTACK]: { hurtTarget, hurtTargetNum } });
    const foes = [2105, 2103, 2101, 2104, 2102].map((id) =>
      fighter(id, {}, { life: { 2103: 0, 2104: 400 }[id] }),
    );
    const results = nextAction(fightOf([fighter(ME, fast), ...foes])).filter(({ effectId }) => effectId);
    expect(results.map(({ entityId }) => entityId)).toEqual(met);
  });

  it('hits the whole first row also in the canyon, where it is five wide', () => {
    fillSkills({ [ATTACK]: { hurtTarget: HurtTargetType.Row } });
    const foes = [2101, 2103, 2105, 2106, 2110].map((id) => fighter(id));
    const fight = fightOf([fighter(ME, fast), ...foes], { battleType: BattleType.EBattleTypeCanyon });
    const results = nextAction(fight).filter(({ effectId }) => effectId);
    expect(results.map(({ entityId }) => entityId)).toEqual([2101, 2103, 2105]);
  });

  it('heals friends only, and never beyond their maximum life', () => {
    const heals = { type: SkillKind.Cure, targetType: TargetType.Friend, hurtTarget: HurtTargetType.All };
    fillSkills({ [ATTACK]: heals });
    const hurt = fighter(FRIEND, { [Attr.BeCrue]: 2000 }, { life: 950 });
    const results = nextAction(fightOf([fighter(ME, fast, { life: 500 }), hurt, fighter(FOE)]));
    expect(results.slice(1).map(({ value, life }) => [value, life])).toEqual([
      [100, 600],
      [50, 1000],
    ]);
  });

  it('revives a fallen friend', () => {
    const revives = {
      type: SkillKind.Revive,
      targetType: TargetType.Friend,
      source: NumberSource.TMaxLife,
      ratio: 3000,
    };
    fillSkills({ [ATTACK]: revives });
    const fight = fightOf([fighter(ME, fast), fighter(FRIEND, {}, { life: 0 }), fighter(FOE)]);
    expect(on(nextAction(fight), FRIEND)[0]).toMatchObject({ value: 300, life: 300 });
  });

  it('summons a fighter who could neither act nor be hit before', () => {
    fillSkills({ [UNLEASH]: { type: SkillKind.CallEntity, targetType: TargetType.Friend } });
    const tough = { [Attr.Life]: 1e6 };
    const caller = fighter(2101, tough, { skills: [ATTACK, UNLEASH], anger: 75 });
    const fight = fightOf([fighter(ME, tough), caller, fighter(2102, tough, { isCalled: true })]);
    const seen: unknown[] = [];
    for (let step = fight.next(); step && fight.round < 4; step = fight.next()) {
      const { kind, sourceId, results } = step;
      if (kind !== StepKind.Action) continue;
      seen.push([
        fight.round,
        sourceId,
        ...results.filter(({ effectId }) => effectId).map((r) => r.entityId),
      ]);
    }
    expect(seen).toEqual([
      [1, ME, 2101],
      [1, 2101, ME],
      [2, ME, 2101],
      [2, 2101, 2102],
      [3, ME, 2101],
      [3, 2101, ME],
      [3, 2102, ME],
    ]);
  });

  it('summons a fallen fighter again, with full life', () => {
    fillSkills({ [UNLEASH]: { type: SkillKind.CallEntity, targetType: TargetType.Friend } });
    const called = fighter(FOE, { [Attr.Life]: 50 }, { isCalled: true });
    const caller = fighter(OTHER, {}, { skills: [ATTACK, UNLEASH], anger: 200 });
    const fight = fightOf([fighter(ME, fast), caller, called]);
    const lives = Array.from({ length: 4 }, () => on(nextAction(fight), FOE)[0]?.life);
    expect(lives).toEqual([undefined, 50, 0, 50]);
  });

  it('of a summoner is used when a round begins, one a round, with pauses for empty slots', () => {
    const second = 4;
    fillSkills({ [UNLEASH]: {}, [second]: {} }, {}, { [second]: { action: SkillActionType.Action } });
    const tough = { [Attr.Life]: 1e6 };
    const summoner = fighter(1199, {}, { isHelper: true, skills: [second, UNLEASH] });
    const fight = fightOf([fighter(ME, tough), fighter(FOE, tough), summoner]);
    const usedSkills: unknown[] = [];
    for (let step = fight.next(); step && fight.round < 6; step = fight.next()) {
      if (step.kind === StepKind.RoundStart) usedSkills.push(on(step.results, FOE)[0]?.skillId);
    }
    expect(usedSkills).toEqual([second, UNLEASH, undefined, undefined, second]);
  });

  it('that summons a double makes one a side, on a free place, with a share of its caller’s attributes', () => {
    fillSkills({ [UNLEASH]: { type: SkillKind.CallEntity, targetType: TargetType.Friend, ratio: 3000 } });
    const skills = [ATTACK, UNLEASH];
    const callers = [ME, FRIEND, 1103].map((id) => fighter(id, { [Attr.Life]: 1000 }, { skills, life: 5 }));
    const sixth = fighter(2106);
    const doubles = doublesOf([...callers, fighter(FOE, {}, { skills }), sixth]);
    expect(doubles).toMatchObject([{ id: 1106, isCalled: true, skills: [ATTACK], life: undefined }]);
    expect(doubles[0].attributes).toMatchObject({ [Attr.Life]: 300, [Attr.Atk]: 30 });
    expect(doublesOf([...callers, ...doubles])).toEqual([]);
  });

  it('that triggers others ends after a chain of twenty', () => {
    const back = { targetType: TargetType.Target };
    fillSkills({ [PASSIVE]: back }, {}, { [PASSIVE]: { tiggerCondition: [BattleCondition.Damage] } });
    const tough = { [Attr.Life]: 1e6 };
    const skills = [ATTACK, PASSIVE];
    const fight = fightOf([fighter(ME, { ...fast, ...tough }, { skills }), fighter(FOE, tough, { skills })]);
    // The attack, the first answer to it, and twenty more.
    expect(nextAction(fight).filter(({ effectId }) => effectId)).toHaveLength(22);
  });
});

describe('a fight', () => {
  it('without a winner is lost when its rounds are over', () => {
    fillSkills({});
    const fight = fightOf([fighter(ME, { [Attr.Life]: 1e6 }), fighter(FOE, { [Attr.Life]: 1e6 })], {
      maxRound: 3,
    });
    expect([fight.run(), fight.round]).toEqual([BattleOutcome.EBattleResultLose, 3]);
  });

  it('draws random numbers by its seed and the number of each result, unaffected by other draws', () => {
    const heals = { type: SkillKind.Cure, targetType: TargetType.Friend, hurtTarget: HurtTargetType.All };
    fillSkills(
      { [ATTACK]: { ...heals, buffs: [BUFF], buffRate: 5000 } },
      { [BUFF]: { type: BuffKind.Shield } },
    );
    const team = [ME, FRIEND, FOE, OTHER].map((id) => fighter(id));
    const [calm, busy] = [fightOf(team), fightOf(team)];
    for (let step = calm.next(); step; step = calm.next()) {
      busy.randomNumbers()();
      expect(busy.next()).toEqual(step);
    }
  });

  it('can be won by shots alone, which add no anger', () => {
    fillSkills({});
    const torch = fighter(1197, { [Attr.Atk]: 600 }, { isHelper: true });
    const fight = fightOf([torch, fighter(FOE)], { isGuide: true });
    expect(fight.run()).toBe(0);
    expect(fight.shoot(torch.id, ATTACK)[0]).toMatchObject({ entityId: FOE, anger: 0 });
    fight.shoot(torch.id, ATTACK);
    expect(fight.result).toBe(BattleOutcome.EBattleResultWin);
    expect(fight.shoot(torch.id, ATTACK)).toEqual([]);
  });

  it('can be read action by action from its record', () => {
    fillSkills({});
    const fighters = [ME, FRIEND, FOE, OTHER].map((id) => fighter(id));
    const { rounds } = recordOf(fightOf(fighters));
    const actors = actionsOf(rounds[0].roundRes).map(([{ sourceId }]) => sourceId);
    expect(actors).toEqual([ME, FRIEND, FOE, OTHER]);
    const ids = rounds.flatMap(({ beforeBattleRes, roundRes, afterBattleRes }) =>
      [...beforeBattleRes, ...roundRes, ...afterBattleRes].map(({ idxID }) => idxID),
    );
    expect(ids).toEqual([...new Set(ids)].sort((a, b) => a - b));
  });
});
