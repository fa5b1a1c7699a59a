import { AvatarLO } from '#config/table/heroes';
import {
  BATTLE_BOSS_SCALE,
  BATTLE_NORMAL_SCALE,
  BattleAIMode,
  BattleEntityType,
  BattleCampPosType as ScreenSide,
} from '#framework/battle/data/BattleClientDef';
import { BattleEntityData, type BattleTeamData } from '#framework/battle/data/BattleDataDefine';
import { BATTLE_TORCH_GUIDE_POS, OFF_FIELD, placeOf } from '#framework/battle/data/places';
import { BattleExpressionDyingType as Exit } from '#framework/battle/effect/BattleExpressionDyingType';
import type { SBattleEntity_BattleDef_S2C } from '#proxy/proto/BattleDefProto';
import { BattleSide, BattleType, FighterKind } from '#proxy/proto/BattleProto';
import { LogMgr } from '#runtime/LogMgr';
import { PosUtils } from '#runtime/PosUtils';
import type { BattleBuilderContext } from '../tree/BattleBuilderContext';
import type { BattleModuleConfig } from '../vos/BattleModuleConfig';
import type { BattleVo } from '../vos/BattleVo';
import { BattleUtils } from './BattleUtils';

const DEFAULT_SUMMONER = 100001;
/** Death animations of the adventure's enemies, by their `skinType`. */
const exits: Readonly<Record<number, Exit>> = {
  0: Exit.FlyExit,
  1: Exit.CrystalTower,
  2: Exit.Crystal,
  3: Exit.FlyExit,
};

/** Scales that differ from the default: a single boss is a giant, and the canyon's ten enemies need more room. */
const GIANT_BOSS = { [FighterKind.Boss]: 2.25 };
const sizes: Readonly<Record<number, Readonly<Record<number, number>>>> = {
  [BattleType.EBattleTypeTrialBoss]: GIANT_BOSS,
  [BattleType.EBattleTypeServerBoss]: GIANT_BOSS,
  [BattleType.EBattleTypeCanyon]: { [FighterKind.Creep]: 0.76 },
};

/** Converts the teams and entities of a record for the screen. */
export function displayOf(
  battle: BattleVo,
  config: BattleModuleConfig | undefined,
  context: BattleBuilderContext,
): { teams: BattleTeamData[]; entities: BattleEntityData[] } {
  const { battleType, aiMode } = battle;
  const isSwapped = BattleUtils.isBattleCampPosChanged(battle);
  const isAdventure = battleType === BattleType.EBattleTypeHangUpSystem;
  const teams: BattleTeamData[] = [];
  const entities: BattleEntityData[] = [];
  /** Places the torch or the player's own figure, which don't enter. In the guide they fight alone, further ahead. */
  const stand = (entity: BattleEntityData) => {
    if (aiMode === BattleAIMode.GUIDE) {
      PosUtils.implXYZ(BATTLE_TORCH_GUIDE_POS.x, BATTLE_TORCH_GUIDE_POS.y, 0, entity.initPos);
    } else placeOf(entity.entityId, battleType, entity.campPosType, entity.initPos);
    PosUtils.implXYZ(entity.initPos.x, entity.initPos.y, 0, entity.pos);
  };
  for (const team of battle.teams) {
    const isLeft = (team.camp === BattleSide.EBattleSideAttack) !== isSwapped;
    const data = BattleUtils.getTeamInfo(team, isLeft ? ScreenSide.Left : ScreenSide.Right, config);
    teams.push(data);
    const add = (from: SBattleEntity_BattleDef_S2C, kind: BattleEntityType) => {
      const entity = entityOf(from, kind, data, battleType);
      context.setHeroDermaCode(entity.entityId, entity.dermaCode);
      if (isAdventure && kind === BattleEntityType.SUMMONER) stand(entity);
      entities.push(entity);
    };
    for (const entity of team.entities) add(entity, BattleEntityType.HERO);
    if (team.destiny) add(team.destiny, BattleEntityType.SUMMONER);
  }
  for (const entity of battle.aiEntitys) {
    const { entityType, entityId } = entity;
    if (entityType === BattleEntityType.TORCH) context.setHeroDermaCode(entityId, entity.dermaCode);
    if (entityType === BattleEntityType.TORCH || entityType === BattleEntityType.SUMMONER) stand(entity);
    entities.push(entity);
  }
  return { teams, entities };
}

function entityOf(
  from: SBattleEntity_BattleDef_S2C,
  entityType: BattleEntityType,
  { playerId, camp, posType }: BattleTeamData,
  battleType: number,
): BattleEntityData {
  const { entityId, code, type, level, sectionLevel, life, lifeMax, anger, angerMax, attr, dermaCode } = from;
  const isSummoner = entityType === BattleEntityType.SUMMONER;
  const entity = new BattleEntityData();
  Object.assign(entity, { entityId, code, type, level, sectionLevel, life, lifeMax, anger, angerMax, attr });
  Object.assign(entity, { dermaCode, entityType, playerId, camp, campPosType: posType });
  entity.ext = from.ext || {};
  entity.skillLst = [...(from.skillIds ?? [])];
  entity.visible = life > 0;
  entity.isDead = life <= 0;
  entity.active = isSummoner || type !== FighterKind.CallEntity;
  entity.direction = BattleUtils.getDirectionByID(posType);
  entity.scale =
    sizes[battleType]?.[type] ?? (type === FighterKind.Boss ? BATTLE_BOSS_SCALE : BATTLE_NORMAL_SCALE);
  PosUtils.implXYZ(OFF_FIELD, OFF_FIELD, 0, entity.pos);
  placeOf(entityId, battleType, posType, entity.initPos);
  const looks = isSummoner
    ? AvatarLO.get(dermaCode || DEFAULT_SUMMONER)
    : BattleUtils.getAvatarCfg(code, battleType, dermaCode);
  dress(entity, looks, battleType);
  if (isSummoner) return entity;
  entity.heroRace = BattleUtils.getHeroCfg(code)?.race ?? 0;
  if (battleType === BattleType.EBattleTypeHangUpSystem && camp === BattleSide.EBattleSideDefence) {
    entity.exitWay = exits[entity.skinType] ?? Exit.Normal;
  }
  return entity;
}

/** Sets an entity's model and size from a row of the tables. */
export function dress(entity: BattleEntityData, looks: AvatarLO | undefined, battleType: number): void {
  if (!looks) {
    LogMgr.logWarning('未配置外观', entity.code, battleType, entity.dermaCode);
    return;
  }
  entity.model = looks.model;
  entity.skinType = looks.type;
  entity.isModelMulTex = looks.isMulTex === 1;
  entity.modelScale = looks.size / 100;
}
