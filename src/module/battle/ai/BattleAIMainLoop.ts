import { BattleResVo } from '#framework/battle/data/BattleResVo';
import { type FightStep, StepKind } from '#rules/fight/index';
import { LogMgr } from '#runtime/LogMgr';
import { BattleAIUtils } from './BattleAIUtils';
import { BattleAIDoingSkillInfo, type BattleAIWorldData } from './BattleAIWorldData';
import { shootByRules, takeTorchCmds } from './torch';

/** A turn is shown before the next one is fought. The rules know already what it does; the field learns it hit by hit. */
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

/** Who has been shown, or takes too long, makes room for the next. */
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

/** Up to the next turn of somebody. */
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
  const told = results.map((result) => new BattleResVo(result, world.uuid));
  // Who only suffers has nothing to show.
  if (!skillId) {
    for (const result of told) world.agency?.executeRes(result);
    return;
  }
  const key = BattleAIUtils.getSkillDoingKey(sourceId, skillId);
  world.waitSkills.add(key, new BattleAIDoingSkillInfo(told));
  world.announce(told);
  for (const result of told) {
    result.isEventRes = true;
    world.agency?.pushBattleRes(result);
  }
}

/** Something that was announced has been seen to hit: now the field learns what it did. */
export function land(world: BattleAIWorldData, event: BattleResVo): void {
  event.land();
  const result = event.clone();
  result.isEventRes = false;
  world.agency?.executeRes(result, world.mulDamageConfig.get(event.effectId));
}

/** Over when it is decided and everything that has decided it has been seen. */
function checkBattleEnd(world: BattleAIWorldData): void {
  const result = world.fight?.result;
  if (!result || world.underway.some(({ isLanded }) => !isLanded)) return;
  world.isEnd = true;
  world.result = result;
  world.agency?.battleEnd(result);
}
