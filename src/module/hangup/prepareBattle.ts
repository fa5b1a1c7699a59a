import { type HangUpCreepLO, HangUpTurretLO } from '#config/table/hangUp';
import {
  AI_TORCH_ENTITY_ID,
  AI_TORCH_ENTITY_SKILL_ID,
  BattleAIMode,
  BattleCampPosType,
  BattleEntityType,
  BattleEnterSceneType as Entrance,
} from '#framework/battle/data/BattleClientDef';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BattleAIUtils } from '#module/battle/ai/BattleAIUtils';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleCustomParamsVo } from '#module/battle/vos/BattleCustomParamsVo';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { PlayerModule } from '#module/player/PlayerModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerUtils } from '#module/summoner/SummonerUtils';
import { Attr, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { Stand } from '#rules/growth/adventure';
import { i18n } from '#runtime/i18n';
import { HangupPathUtils } from './HangupPathUtils';
import { RoundType } from './RoundType';

export interface Scene {
  readonly stand: Stand;
  readonly roundType: RoundType;
  /** 0 if the torch fights alone. */
  readonly sectionType: number;
  readonly creeps: HangUpCreepLO;
  /** Code of the burning torch; 0 for none. */
  readonly torch: number;
  /** Server time in seconds at which the torch goes out. */
  readonly torchEnd: number;
}

const icon = (name: string) => HangupPathUtils.getUIPath(name);

/** Entrance, life bar and announcement of each kind of round. */
const looks: Record<RoundType, () => Partial<BattleCustomParamsVo>> = {
  [RoundType.Wave]: () => ({ enterType: Entrance.LeftStand_RightMove }),
  [RoundType.Boss]: () => ({
    enterType: Entrance.LeftMove_RightDown,
    bossHpInfo: { name: 'BOSS', icon: icon('common_icon_boss') },
    bossTips: 'ui_BOSSlaixi_1_01',
  }),
  [RoundType.Tower]: () => ({
    enterType: Entrance.LeftMove_RightStand,
    bossHpInfo: { name: i18n('水晶塔'), icon: icon('common_icon_fangyuta') },
    bossTips: 'ui_fangyutai_1',
  }),
  [RoundType.Crystal]: () => ({
    enterType: Entrance.Normal,
    bossHpInfo: { name: i18n('水晶'), icon: icon('common_icon_shuijing') },
  }),
};
/** Seconds added to the pause at the end of a wave. */
const WAVE_END_DELAY = -0.5;
/** Seconds added to the pause at the end of other rounds. */
const BOSS_END_DELAY = 0.5;

/** Prepares a battle of the adventure: who fights, the summoner's torch, and the entrance for the kind of round. */
export function prepareBattle(battle: BattleVo, scene: Scene): void {
  const { stand, roundType, sectionType, creeps } = scene;
  const [team, enemies] = battle.teams;
  const hasTeam = (team?.entities.length ?? 0) > 0;
  if (sectionType === 0) battle.aiMode = BattleAIMode.ONLY_TORCH;
  else battle.aiMode = hasTeam ? BattleAIMode.NORMAL : BattleAIMode.GUIDE;
  battle.maxRound = creeps.battleRound;
  battle.aiEntitys.clear();
  const torch = torchOf(scene);
  if (torch) battle.aiEntitys.add(torch);

  const isWave = roundType === RoundType.Wave;
  const params = Object.assign(new BattleCustomParamsVo(), looks[roundType](), {
    battleType: battle.battleType,
    bossDescCode: roundType === RoundType.Boss ? (enemies?.entities[0]?.code ?? 0) : 0,
    args: {
      sectionType,
      sectionId: stand.stage,
      round: stand.round,
      delayEnd: !isWave ? BOSS_END_DELAY : hasTeam ? WAVE_END_DELAY : 0,
    },
  });
  battle.clientKey = BattleModule.Ins.cacheCustomParams(params);
}

function torchOf({ torch, torchEnd }: Scene) {
  const row = torch ? HangUpTurretLO.get(torch) : undefined;
  const attributes = {
    [Attr.Atk]: SummonerModule.Ins.clickAttack,
    [Attr.Life]: 1000,
    [Attr.Defence]: 1000,
    [Attr.Anger]: 50,
    [Attr.Speed]: row?.frequence ?? 0,
  };
  const entity = BattleAIUtils.createEntity(
    BattleType.EBattleTypeHangUpSystem,
    BattleCampPosType.Left,
    torch,
    PlayerModule.Ins.playerInfo?.playerId ?? 0,
    AI_TORCH_ENTITY_ID,
    BattleEntityType.TORCH,
    attributes,
  );
  if (!entity) return undefined;
  entity.visible = UnlockMgr.Ins.checkPass(Feature.HangUpSystemTurret).allow;
  entity.enable = torch > 0;
  entity.endTime = torchEnd;
  entity.skillLst.push(AI_TORCH_ENTITY_SKILL_ID, ...(row?.skill ? [row.skill] : []));
  entity.dermaCode = SummonerModule.Ins.info?.dermaCode ?? 0;
  entity.model = SummonerUtils.getSummonerModel();
  return entity;
}
