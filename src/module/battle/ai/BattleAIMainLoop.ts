import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { type FightStep, StepKind } from '#rules/fight/index';
import { LogMgr } from '#runtime/LogMgr';
import { BattleAIUtils } from './BattleAIUtils';
import { BattleAIDoingSkillInfo, type BattleAIWorldData } from './BattleAIWorldData';
import { shootByRules, takeTorchCmds } from './torch';

/** Shows each turn before simulating the next. The field gets a turn's results hit by hit, after the simulation. */
export const BattleAIMainLoop = {
  procress(world: BattleAIWorldData, dt: number): void {
    if (world.isEnd || !world.fight) return;
    takeTorchCmds(world, shootByRules);
    if (!world.isSleep) {
      awaitSkills(world, dt);
      if (!world.waitSkills.length) fightOn(world);
    }
    checkBattleEnd(world);
  },
};

/** Stops waiting for skills that take too long to show, and applies their remaining results. */
function awaitSkills(world: BattleAIWorldData, dt: number): void {
  world.waitSkills.foreach((key, skill) => {
    skill.timeout -= dt;
    if (skill.timeout > 0) return;
    world.waitSkills.remove(key);
    const unseen = skill.results.filter(({ isLanded }) => !isLanded);
    if (unseen.length) LogMgr.logWarning('数据异常，请留意', key);
    for (const result of unseen) land(world, result);
  });
}

/** Simulates up to the end of the next entity's action. */
function fightOn(world: BattleAIWorldData): void {
  const { fight, agency } = world;
  for (let step = fight?.next(); fight && agency; step = fight.next()) {
    world.doList = fight.waiting;
    if (!step) {
      world.isSleep = !fight.result;
      return;
    }
    const { kind, round } = step;
    world.round = round;
    if (kind === StepKind.RoundStart) agency.startOneRound(round);
    if (kind === StepKind.RoundEnd) agency.endEndRound(round);
    show(world, step);
    if (kind === StepKind.Action) return;
  }
}

function show(world: BattleAIWorldData, { results, sourceId, skillId }: FightStep): void {
  const battleResults = results.map((result) => new BattleResVo(result, world.uuid));
  // Results without a skill, such as damage over time, have no animation.
  if (!skillId) {
    for (const result of battleResults) world.agency?.executeRes(result);
    return;
  }
  const key = BattleAIUtils.getSkillDoingKey(sourceId, skillId);
  world.waitSkills.add(key, new BattleAIDoingSkillInfo(battleResults));
  world.announce(battleResults);
  for (const result of battleResults) {
    result.isEventRes = true;
    world.agency?.pushBattleRes(result);
  }
}

/** Applies an announced result to the field, once its hit has been shown. */
export function land(world: BattleAIWorldData, event: BattleResVo): void {
  event.land();
  const result = event.clone();
  result.isEventRes = false;
  world.agency?.executeRes(result, world.mulDamageConfig.get(event.effectId));
}

/** Ends the battle once it is decided and all announced results have been shown. */
function checkBattleEnd(world: BattleAIWorldData): void {
  const result = world.fight?.result;
  if (!result || world.underway.some(({ isLanded }) => !isLanded)) return;
  world.isEnd = true;
  world.result = result;
  world.agency?.battleEnd(result);
}
