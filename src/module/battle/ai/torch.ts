import { SkillBaseLO, SkillEffectLO } from '#config/table/skills';
import { BattleEntityType } from '#framework/battle/data/BattleClientDef';
import type { BattleEntityData } from '#framework/battle/data/BattleDataDefine';
import { BattleResVo, BattleUserCmdResVo } from '#framework/battle/data/BattleResVo';
import { BattleResTypes } from '#framework/battle/effect/BattleResTypes';
import { Attr } from '#proxy/proto/BattleProto';
import { chooseTargets, type FightResult } from '#rules/fight/index';
import type { BattleAIWorldData, TorchCmd } from './BattleAIWorldData';

type Shoot = (world: BattleAIWorldData, torch: BattleEntityData, skillId: number) => readonly BattleResVo[];

/** Carries out the queued shots. Without a living torch they stay queued. */
export function takeTorchCmds(world: BattleAIWorldData, shoot: Shoot): void {
  const torch = world.entites.find(
    ({ entityType, life }) => entityType === BattleEntityType.TORCH && life > 0,
  );
  if (!torch || !world.cmd.length) return;
  const commands = [...world.cmd];
  world.cmd.clear();
  for (const { pos } of commands) {
    // Taps use the torch's first skill, its automatic fire the second.
    const skill = torch.skillLst[pos ? 0 : 1];
    if (!skill) continue;
    const results = shoot(world, torch, skill);
    if (!results.length) torchFakeAttack(world, pos);
    for (const result of results) {
      const isShot = result.effectId && result.sourceId === torch.entityId;
      if (!isShot) {
        world.agency?.executeRes(result);
        continue;
      }
      result.resType = BattleResTypes.Cmd;
      result.cmdVo = pos && new BattleUserCmdResVo(pos);
      world.lastTorchCmd = result;
      world.announce([result]);
      world.agency?.pushBattleCmdRes(result);
    }
  }
}

/** Simulates the shot. Its results are applied when they hit. */
export const shootByRules: Shoot = (world, torch, skillId) =>
  (world.fight?.shoot(torch.entityId, skillId) ?? []).map((fightResult) => {
    const result = new BattleResVo(fightResult, world.uuid);
    result.isEventRes = fightResult.effectId !== 0;
    return result;
  });

/** The server has decided the battle: the torch hits, but changes nothing. */
export const shootForShow: Shoot = (world, torch, skillId) => {
  const { fight } = world;
  const shooter = fight?.find(torch.entityId);
  if (!fight || !shooter) return [];
  const effects = (SkillBaseLO.get(skillId)?.skillEffect ?? []).flatMap((id) => SkillEffectLO.get(id) ?? []);
  return effects.flatMap((effect) =>
    chooseTargets(fight, shooter, effect, []).map((target) => {
      const fightResult: FightResult = {
        entityId: target.id,
        sourceId: torch.entityId,
        skillId,
        effectId: effect.id,
        value: -shooter.value(Attr.Atk),
        status: 0,
        idxID: 0,
        life: target.life,
        anger: target.anger,
        shield: target.shield,
        buffAdd: [],
        buffRemove: [],
        buffAccount: [],
      };
      return new BattleResVo(fightResult, world.uuid);
    }),
  );
};

/** Shows the last shot once more, without effect, when there is nothing to hit. */
export function torchFakeAttack(world: BattleAIWorldData, pos: TorchCmd['pos']): void {
  const last = world.lastTorchCmd;
  if (!last) return;
  const shot = last.clone();
  shot.isEventRes = false;
  shot.battleUUID = '';
  shot.isSham = true;
  if (pos) shot.cmdVo = new BattleUserCmdResVo(pos);
  world.agency?.pushBattleCmdRes(shot);
}
