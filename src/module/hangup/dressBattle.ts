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
  /** 0: the torch fights alone. */
  readonly sectionType: number;
  readonly creeps: HangUpCreepLO;
  /** The one that burns, or 0, and until when, in server seconds. */
  readonly torch: number;
  readonly torchEnd: number;
}

const icon = (name: string) => HangupPathUtils.getUIPath(name);

/** How a round of each kind begins and ends. */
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
/** Seconds more, or less, until the end of a battle is told. */
const [SOONER, LATER] = [-0.5, 0.5];

/** Gets a battle of the adventure ready: the client fights it, the summoner's torch helps, and each round has its entrance. */
export function dressBattle(battle: BattleVo, scene: Scene): void {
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
      delayEnd: !isWave ? LATER : hasTeam ? SOONER : 0,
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
