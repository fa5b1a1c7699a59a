import { CanyonLO } from '#config/table/dungeons';
import {
  AI_CANYON_ENTITY_ID,
  BattleEntityType,
  BattleEnterSceneType as Entrance,
  BattleCampPosType as ScreenSide,
} from '#framework/battle/data/BattleClientDef';
import { BattleExpressionDyingType } from '#framework/battle/effect/BattleExpressionDyingType';
import { BattleAIUtils } from '#module/battle/ai/BattleAIUtils';
import type { BattleCustomParamsVo } from '#module/battle/vos/BattleCustomParamsVo';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { PlayerModule } from '#module/player/PlayerModule';
import { Attr, BattleOutcome } from '#proxy/proto/BattleProto';
import type { CanyonTalent } from '#rules/canyon/talents';
import { isBossWave } from '#rules/canyon/waves';
import { nextBoss } from './nextBoss';
import { looksOf } from './talentLooks';

const TOWER_CODE = 42009999;
/** Attributes of the tower, which doesn't act. */
const TOWER_ATTRIBUTES = {
  [Attr.Atk]: 0,
  [Attr.Life]: 1000,
  [Attr.Defence]: 1000,
  [Attr.Anger]: 50,
  [Attr.Speed]: 0,
};
/** Animations that warn of a boss. They alternate, as a battle skips the same warning as before. */
const WARNINGS = ['ui_BOSSlaixi_1_01', 'ui_shenyuanmigong_jg'];

interface Wave {
  readonly number: number;
  readonly talents: readonly CanyonTalent[];
  /** True if the team still stands on the field from the last wave. */
  readonly isNext: boolean;
}

/** Adds the tower to a wave's battle. Returns how the enemies enter, and the values for the screen. */
export function dressWave(
  battle: BattleVo,
  { number, talents, isNext }: Wave,
): Partial<BattleCustomParamsVo> {
  battle.maxRound = CanyonLO.get(number)?.battleRound ?? battle.maxRound;
  battle.aiEntitys.clear();
  const tower = BattleAIUtils.createEntity(
    battle.battleType,
    ScreenSide.Left,
    TOWER_CODE,
    PlayerModule.Ins.playerInfo?.playerId ?? 0,
    AI_CANYON_ENTITY_ID,
    BattleEntityType.HERO,
    TOWER_ATTRIBUTES,
  );
  if (tower) {
    tower.exitWay = BattleExpressionDyingType.CanyonTower;
    battle.aiEntitys.add(tower);
  }
  const boss = nextBoss(number);
  const isBoss = isBossWave(number);
  const isLost = battle.result === BattleOutcome.EBattleResultLose;
  return {
    enterType: isBoss
      ? isNext
        ? Entrance.LeftStand_RightDown
        : Entrance.LeftMove_RightDown
      : isNext
        ? Entrance.LeftStand_RightMove
        : Entrance.Normal,
    bossTips: isBoss ? WARNINGS[(number / 5) % 2] : '',
    args: {
      wave: number,
      talents: talents.map(looksOf),
      nextBoss: boss && { icon: boss.icon, waves: boss.wave - number },
      ext: isLost ? { dyingEntityID: AI_CANYON_ENTITY_ID } : undefined,
    },
  };
}
