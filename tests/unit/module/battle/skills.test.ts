import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { blows } from '#assets/standin/sound/sounds';
import { HeroLO } from '#config/table/heroes';
import { SkillBaseLO } from '#config/table/skills';
import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { BehaviorTreeParserFactory } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { Wait } from '#framework/battle/tree/groups';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { ActionNode } from '#module/battle/tree/ActionNode';
import { BattleBuilderContext } from '#module/battle/tree/BattleBuilderContext';
import { displayOf } from '#module/battle/utils/displayOf';
import { BattleVo } from '#module/battle/vos/BattleVo';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { LogMgr } from '#runtime/LogMgr';
import { activeSkillOf, normalSkillOf } from '#tables/game/skills';
import { battleOf, type Field, fillSample, makeField, team } from './field';

let field: Field;

beforeAll(fillSample);
beforeEach(() => {
  field = makeField(false);
  // Only the tests add actions to this battle.
  field.battle.enabled = false;
  const heroes = HeroLO.store.getValues().slice(0, 3);
  const codes = heroes.map(({ code }) => code);
  const battle = new BattleVo(battleOf('s', [team(1, codes, 5), team(2, codes, 5)]));
  const { teams, entities } = displayOf(battle, undefined, new BattleBuilderContext());
  for (const { pos, initPos } of entities) Object.assign(pos, initPos);
  field.blackboard.setData({ ...field.battle.battleStatus, uuid: 's' } as never, teams, entities);
  return () => field.scene.destroy();
});

const TARGETS = [2101, 2102, 2103];
/** Results of a skill that hits three enemies. */
const resultsOf = ({ id, skillEffect }: SkillBaseLO) =>
  TARGETS.map((entityId, i) => {
    const base = { entityId, value: -30, status: 0, life: 70, anger: 0, shield: 0 };
    const buffs = { buffAdd: [], buffRemove: [], buffAccount: [] };
    const origin = { sourceId: 1101, skillId: id, effectId: skillEffect?.[0] ?? 0, idxID: i + 1 };
    return new BattleResVo({ ...base, ...buffs, ...origin }, 's');
  });

/** Shows the results of a skill. Returns the seconds until the next fighter may act. */
function show(results: readonly BattleResVo[]): number {
  field.behaviorTree.add(new ActionNode(results));
  let seconds = 0;
  for (; !field.behaviorTree.isDone && seconds < 30; seconds += 0.02) field.behaviorTree.advance(0.02);
  return seconds;
}

it('shows each skill of the sample game by its own tree, in less than two seconds', () => {
  const warned = vi.spyOn(LogMgr, 'logError');
  const skills = SkillBaseLO.store.getValues().filter(({ conduct }) => conduct > 0);
  expect(skills.length).toBeGreaterThan(100);
  for (const skill of skills) {
    expect(SkillBTDataLoader.Ins.getSkillVo(skill.conduct), skill.name).toBeDefined();
    const results = resultsOf(skill);
    const seconds = show(results);
    expect(seconds, skill.name).toBeLessThan(1.45 * 1.2);
    for (let i = 0; i < 100; i++) field.behaviorTree.advance(0.02);
    expect(field.behaviorTree.isSyncDone).toBe(true);
    expect(results.every(({ isComplete }) => isComplete)).toBe(true);
  }
  // Attackers who left their places are back.
  for (const [, { pos, initPos }] of field.blackboard.entityDatas) expect(pos).toEqual(initPos);
  expect(warned).not.toHaveBeenCalled();
});

const { Warrior, Enchanter, Assassinator, Pastor, Assistor, Shooter } = Profession;
it.each([
  ['a blow', normalSkillOf(Warrior), 1, ['Blow']],
  ['a blow that pushes the target far', normalSkillOf(Enchanter), 1, ['Heavy']],
  ['an arrow', normalSkillOf(Shooter), 1, ['Hit']],
  ['a sweep of two blows', activeSkillOf(Race.Fire, Warrior, 1), 3, ['Blow', 'Blow']],
  ['a throw', activeSkillOf(Race.Soil, Enchanter, 1), 2, ['Heavy']],
  ['three stabs', activeSkillOf(Race.Wind, Assassinator, 1), 1, ['Blow', 'Blow', 'Blow']],
  ['a storm that hits all enemies three times', activeSkillOf(Race.Water, Pastor, 1), 3, ['Storm']],
  ['a light that heals the whole team', activeSkillOf(Race.Wind, Assistor, 1), 3, ['Heal']],
  ['a volley', activeSkillOf(Race.Fire, Shooter, 1), 2, ['Shot', 'Hit', 'Hit']],
])('plays the sounds that fit the skill: %s', (_, id, targets, sounds) => {
  const heard: string[] = [];
  vi.spyOn(field.blackboard, 'playSound').mockImplementation((name) => void heard.push(name));
  show(resultsOf(SkillBaseLO.get(id)!).slice(0, targets));
  for (let i = 0; i < 100; i++) field.behaviorTree.advance(0.02);
  expect(heard).toEqual(sounds.map((name) => `Battle_${name}`));
  for (const name of heard) expect(blows).toHaveProperty(name);
});

it.each([
  ['never ends', { Type: 'Forever' }],
  ['never applies its results', { Type: 'Delay', Duration: 0.1 }],
  ['names an unknown node', { Type: 'Nonsense' }],
])('applies all results even if a skill’s tree %s', (_fault, tree) => {
  for (const log of ['logError', 'logWarning'] as const) vi.spyOn(LogMgr, log).mockImplementation(() => {});
  BehaviorTreeParserFactory.instance.register({
    Forever: class extends Wait {
      constructor() {
        super(Number.POSITIVE_INFINITY);
      }
      override getCostTime = () => 0;
    },
  });
  const [skill] = SkillBaseLO.store.getValues();
  vi.spyOn(SkillBTDataLoader.Ins, 'getSkillVo').mockReturnValue({ root: tree });
  expect(show(resultsOf(skill))).toBeLessThan(10);
  for (const id of TARGETS) expect(field.blackboard.getEntityLife(id)).toBe(70);
});
